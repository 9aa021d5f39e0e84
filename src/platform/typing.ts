/**
 * Whether a key is the input method's, such as the Enter that ends a Chinese word. By then WebKit says
 * so only in the key's old number.
 */
export function isInputMethod({ isComposing, keyCode }: KeyboardEvent): boolean {
  return isComposing || keyCode === 229
}
