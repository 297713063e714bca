import { readAmount, readWholeNumber } from '@/core/format/money'
import type { Pin } from '@/core/map/LocateButton'
import {
  AIRCRAFT_MAX_SEATS,
  type CancellationPolicy,
  defaultPolicy,
  groupOf,
  isAlwaysShared,
  isDayPassCategory,
  isSharedCategory,
  LISTING_MAX_PLACES,
  type ListingCategory,
  membershipHoldsPlace,
  policiesFor,
  SERVICE_MAX_CAPACITY,
} from '@/rules'

import type { Details } from '../detailsForm'
import { hasDepositChoice } from '../TermChoices'
import { wordsProblem } from '../wordsProblem'

/** What is typed and chosen. It all stays when the kind changes; only what that kind has counts. */
export type Draft = {
  category: ListingCategory
  title: string
  description: string
  address: string
  hourly: string
  /** Also the price of a night, or of a day pass. */
  daily: string
  monthly: string
  capacity: string
  policy: CancellationPolicy | null
  deposit: boolean
  invoice: boolean
  invoiceMax: string
  minors: boolean
  pin: Pin | null
}

export const NOTHING_TYPED: Draft = {
  category: 'sports_pitch',
  title: '',
  description: '',
  address: '',
  hourly: '',
  daily: '',
  monthly: '',
  capacity: '',
  policy: null,
  deposit: true,
  invoice: false,
  invoiceMax: '',
  minors: false,
  pin: null,
}

type Price = 'hourly' | 'daily' | 'monthly'

/** The prices that a kind of place has. At least one of `needed` has to be there. */
function pricesOf(category: ListingCategory): { shown: Price[]; needed: Price[] } {
  const group = groupOf(category)
  if (group === 'services') return { shown: [], needed: [] }
  if (group === 'stays') return { shown: ['daily'], needed: ['daily'] }
  if (group === 'aircraft') return { shown: ['hourly'], needed: ['hourly'] }
  if (isDayPassCategory(category)) {
    return { shown: ['daily', 'hourly', 'monthly'], needed: ['daily'] }
  }
  const needed: Price[] = ['hourly', 'daily']
  return { shown: membershipHoldsPlace(category) ? [...needed, 'monthly'] : needed, needed }
}

/** How many places, chairs or seats. Null where nobody asks, undefined while it can't be right. */
export function readCapacity({ category, capacity }: Draft): number | null | undefined {
  const group = groupOf(category)
  const isShared = isSharedCategory(category)
  if (!isShared && group !== 'services' && group !== 'aircraft') return null
  const typed = readWholeNumber(capacity)
  if (typed === undefined) return undefined
  const least = isAlwaysShared(category) ? 2 : 1
  const most = isShared
    ? LISTING_MAX_PLACES
    : group === 'services'
      ? SERVICE_MAX_CAPACITY
      : AIRCRAFT_MAX_SEATS
  // One is what most have, and need not say; a plane has to.
  const count = typed || (isAlwaysShared(category) || group === 'aircraft' ? 0 : 1)
  return count >= least && count <= most ? count : undefined
}

export function policyOf({ category, policy }: Draft): CancellationPolicy {
  const group = groupOf(category)
  return policy && policiesFor(group).includes(policy) ? policy : defaultPolicy(group)
}

const readPrices = (draft: Draft) => {
  const { shown } = pricesOf(draft.category)
  const price = (name: Price) => (shown.includes(name) ? readAmount(draft[name]) : null)
  return { hourly: price('hourly'), daily: price('daily'), monthly: price('monthly') }
}

/** What keeps a place from being listed, in words; undefined once all is there. */
export function missingFrom(draft: Draft): string | undefined {
  const prices = readPrices(draft)
  const { needed } = pricesOf(draft.category)
  const words = wordsProblem(draft)
  if (words) return words
  if (readCapacity(draft) === undefined) {
    switch (groupOf(draft.category)) {
      case 'aircraft':
        return 'Say how many passengers can fly.'
      case 'services':
        return `Enter 1 to ${SERVICE_MAX_CAPACITY} chairs or staff.`
      default:
        return 'Say how many can book at once.'
    }
  }
  if (Object.values(prices).includes(undefined)) return 'Check the prices.'
  if (needed.length > 0 && !needed.some((name) => prices[name])) return 'Set a price.'
  if (draft.invoice && readAmount(draft.invoiceMax) === undefined) {
    return 'Check the largest booking on invoice.'
  }
  return draft.pin ? undefined : 'Pin where it is.'
}

/** What is sent; null until all is there that has to be. */
export function readDraft(draft: Draft) {
  const { category, pin } = draft
  if (missingFrom(draft) || !pin) return null
  const { hourly, daily, monthly } = readPrices(draft)
  const address = draft.address.trim()
  const capacity = readCapacity(draft)
  const invoiceMax = draft.invoice ? readAmount(draft.invoiceMax) : null

  return {
    category,
    title: draft.title.trim(),
    description: draft.description.trim(),
    latitude: pin.lat,
    longitude: pin.lng,
    cancellation_policy: policyOf(draft),
    ...(address && { address_text: address }),
    ...(hourly && { price_per_hour: hourly }),
    ...(daily && { price_per_day: daily }),
    ...(monthly && { price_per_month: monthly }),
    ...(capacity && { capacity }),
    ...(hasDepositChoice(category) && { deposit_required: draft.deposit }),
    ...(groupOf(category) === 'sports' && draft.minors && { minors_welcome: true }),
    ...(draft.invoice && { accepts_invoice: true }),
    ...(invoiceMax && { invoice_max_cents: invoiceMax }),
  }
}

export type NewListingBody = NonNullable<ReturnType<typeof readDraft>>

/** The same for a place that is there already. */
export function detailsIn(draft: Draft): Partial<Details> {
  const { category: _category, pin: _pin, ...typed } = draft
  const hasDay = pricesOf(draft.category).shown.includes('daily')
  return {
    ...typed,
    policy: policyOf(draft),
    daily: hasDay ? draft.daily : '',
    dayPass: draft.daily,
  }
}
