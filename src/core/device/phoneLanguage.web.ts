/**
 * Asked of the browser itself: the library behind the phone's twin also works out how each language
 * writes numbers, which takes a slow processor a tenth of a second.
 */
export const phoneLanguage = (): string | undefined => navigator.language
