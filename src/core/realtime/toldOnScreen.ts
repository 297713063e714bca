import { useEffect } from 'react'

import { useIsInFront } from '@/core/nav/useIsInFront'

/**
 * How the addresses begin of the pushes whose news the screen in front tells by itself. Each screen has
 * an entry of its own: the next one may begin to tell the same before the last one has ended.
 */
const told = new Set<{ start: string }>()

/** Whether a push that leads there would only say again what people are reading. */
export const isToldOnScreen = (route: unknown) =>
  typeof route === 'string' && [...told].some(({ start }) => route.startsWith(start))

/** As long as a screen that has taken a payment needs to make way for the one that says so. */
const A_MOMENT_MS = 500

/** Whether a push that leads there tells people more than what they are reading, or soon will be. */
export async function isNews(
  route: unknown,
  isTold = () => isToldOnScreen(route),
): Promise<boolean> {
  if (isTold()) return false
  await new Promise((resolve) => setTimeout(resolve, A_MOMENT_MS))
  return !isTold()
}

/**
 * Keeps pushes that lead to an address away from this screen, which follows the same thing, or to any
 * below it: "/booking/". None without an address.
 */
export function useTellsItself(route: string | undefined) {
  const isInFront = useIsInFront()
  useEffect(() => {
    if (!isInFront || !route) return
    const entry = { start: route }
    told.add(entry)
    return () => void told.delete(entry)
  }, [isInFront, route])
}
