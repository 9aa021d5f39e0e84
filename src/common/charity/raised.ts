/** How much of its target a project has, in percent with two decimals at most; without a target it is there. */
export function raisedShare(raised: number | string, target: number | string): number {
  const share = (Number(raised) * 10_000) / Number(target)
  return share < 10_000 ? Math.floor(share) / 100 : 100
}
