/** Compares two version numbers part by part: negative when the first is older, 0 when equal. */
export function compareVersions(first: string, second: string): number {
  const [left, right] = [first, second].map((version) => version.split('.').map(Number))
  for (let part = 0; part < Math.max(left.length, right.length); part++) {
    const difference = (left[part] || 0) - (right[part] || 0)
    if (difference) return difference
  }
  return 0
}
