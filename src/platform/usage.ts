/** Passes an event on to the platform's usage statistics; in a browser that is the console. */
export function reportUsage(name: string, value: string): void {
  console.debug('usage', name, value)
}
