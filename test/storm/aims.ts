/* What a request means for somebody's money, and so how likely something goes wrong with it. */

/**
 * A call that holds time, takes money or gives it back; a read that tells what has become of one,
 * and so whether to pay again; anything else.
 */
export type Aim = 'money' | 'outcome' | 'other'

/** Calls that ask or note something and move no money, though they aren't reads. */
const HARMLESS = /^\/(auth|notifications|users)\/|\/(quote|view|events|read|links|sponsor-link)$/

/** A payment, a booking, a ticket, an activity, a promotion or a league; and the lists of them. */
const TELLS =
  /^\/(bookings|enquiries|leagues|family|adventures|adventures\/tickets|payments\/attempts|promotions\/listing|payouts|splits\/mine|chat\/threads)(\/:id)?(\/(session|messages))?$/

/** By then, the app has asked what it wants to know of a call. */
const ASKS_WITHIN_MS = 10_000

/** "/bookings/:id/cancel" */
export const pathOf = ({ url }: Request) =>
  new URL(url).pathname.replace(/^\/v1/, '').replace(/\/[0-9a-f-]{36}/g, '/:id')

/** Tells of one request after the other what it means. */
export function aimWith(now: () => number) {
  let lastMoneyAt = -Infinity
  return (request: Request): Aim => {
    const path = pathOf(request)
    if (request.method !== 'GET' && !HARMLESS.test(path)) {
      lastMoneyAt = now()
      return 'money'
    }
    const isSoon = now() < lastMoneyAt + ASKS_WITHIN_MS
    return isSoon && request.method === 'GET' && TELLS.test(path) ? 'outcome' : 'other'
  }
}
