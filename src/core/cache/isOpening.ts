export type Answer = { isLoading: boolean; failureCount: number; errorUpdateCount: number }

/**
 * Nothing has come yet, not even a failure. Later tries don’t count: a piece of a screen asks again
 * as soon as it is there, and would be taken away for it, again and again.
 */
export const isOpening = ({ isLoading, failureCount, errorUpdateCount }: Answer) =>
  isLoading && failureCount === 0 && errorUpdateCount === 0
