/** Puts a number on the app's icon, where the phone shows one; 0 takes it off. */
export function setIconBadge(count: number): void {
  if ('setAppBadge' in navigator) navigator.setAppBadge(count).catch(() => {})
}
