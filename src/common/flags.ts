/** Whether a flag is set: the service says no also as "0". */
export function isOn(flag: unknown): boolean {
  return Boolean(flag) && String(flag) !== '0'
}
