/** How much there is in the full sandbox. */
export const FULL = { places: 3000, messages: 5000, past: 1200, guests: 5000, posts: 2000 } as const
