import { act } from '@testing-library/react-native'
import { router, type Href } from 'expo-router'

import { maskPhone } from '@/rules'

import { runErrand } from './errand'
import type { Road } from './roads/road'
import type { Scene, Walk } from './scene'

/** The way out of the app for one person, and into it for the next. */
const ERRAND: Road = {
  name: 'the phone',
  as: 'renter',
  begin: () => '/me',
  presses: [/^Sign out$/, /^Sign in$/, /^Try again$/, /^OK$/],
  had: () => 0,
}

/**
 * Whoever has the phone signs out, and the next person signs in on it and goes where they want
 * something. What the first one has asked for may still be under way. Gives what went wrong.
 */
export async function handOver(scene: Scene, next: Walk): Promise<string | null> {
  const { note, address, pass, handTo, isSignedIn } = scene
  const go = (to: string) => act(() => router.push(to as Href))
  note('The next person wants the phone')
  go('/me')
  // Without an answer of who they are, the app still asks them to sign in.
  const isIn = () => isSignedIn(next.person) && !address().startsWith('/signin')
  const errand = { ...next, road: ERRAND, begin: '/me' }
  if (!(await runErrand(scene, errand, isIn))) return 'nobody can sign out, and in again'
  handTo(next.person)
  // Signing in ends on the app's home, from where they look at their bookings first.
  for (const address of ['/bookings', next.begin]) {
    await pass(2_000)
    go(address)
  }
  return null
}

/** What the screen still knows of the last person: their name, numbers, money and unfinished booking. */
export function leftBehind(
  texts: readonly string[],
  address: string,
  { person, mind, road }: Walk,
): string | null {
  const { phone, record } = person
  const numbers = [phone, mind.otherPhone]
  const marks = [...numbers, ...numbers.map(maskPhone), record.full_name, mind.walletText]
  // Elsewhere, everybody may come across the place.
  if (address.startsWith('/bookings')) marks.push(road.title)
  const text = texts.find((one) => marks.some((mark) => mark && one.includes(mark)))
  return text ? `the next person reads “${text}”` : null
}
