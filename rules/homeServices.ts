/** How far an order of a service for the home is. */
export const serviceStatus = {
  /** merchants are asked */
  sent: 1,
  /** one has taken it */
  accepted: 2,
  done: 3,
  cancelled: -1,
} as const
