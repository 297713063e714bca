import { useEffect } from 'react'

import { useIsInFront } from '@/core/nav/useIsInFront'

/** Addresses of the pushes whose news the screen in front tells by itself. */
const told = new Set<unknown>()

/** Whether a push that leads there would only say again what people are reading. */
export const isToldOnScreen = (route: unknown) => told.has(route)

/** Keeps pushes that lead to an address away from this screen, which follows the same thing. */
export function useTellsItself(route: string) {
  const isInFront = useIsInFront()
  useEffect(() => {
    if (!isInFront) return
    told.add(route)
    return () => void told.delete(route)
  }, [isInFront, route])
}
