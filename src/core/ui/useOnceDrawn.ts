import { useDeferredValue } from 'react'

/**
 * False while something is drawn for the first time, true from then on. Who taps waits for what a
 * screen shows first: the rest, and whatever nobody sees, comes after it.
 */
export const useOnceDrawn = () => useDeferredValue(true, false)
