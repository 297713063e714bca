import type { TicketTier } from '@/core/api/records/activity'
import { serverNow } from '@/core/api/serverClock'
import { amountText, readAmount, readWholeNumber } from '@/core/format/money'
import { DAY_MS, TIER_MIN_PRICE_CENTS, formatKes } from '@/rules'

/** A ticket type as it is typed. */
export type TierEntry = {
  /** Of one that the server has. */
  id?: string
  name: string
  /** In shillings; empty is free. */
  price: string
  quantity: string
  perks: string
  /** Sales stop so many days before the event. Null leaves them as they are. */
  earlyDays: EarlyDays | null
  /** False once its host has stopped selling it. */
  active: boolean
  salesEndAt?: string | null
}

export const EARLY_DAYS = [1, 3, 7, 14] as const
type EarlyDays = (typeof EARLY_DAYS)[number]

export const NEW_TIER = (name = ''): TierEntry => ({
  name,
  price: '',
  quantity: '',
  perks: '',
  earlyDays: null,
  active: true,
})

/** What a new event starts with. */
export const STARTER_TIERS: TierEntry[] = [
  { ...NEW_TIER('Regular'), quantity: '100' },
  { ...NEW_TIER('VIP'), quantity: '20' },
]

export const entryOf = (tier: TicketTier): TierEntry => ({
  id: tier.id,
  name: tier.name,
  price: amountText(tier.priceCents),
  quantity: String(tier.capacity),
  perks: tier.perks ?? '',
  earlyDays: null,
  active: tier.active,
  salesEndAt: tier.salesEndAt,
})

/** The same, whether the form finds it or the server. */
export const TIER_WORDS = {
  INVALID_TIER_NAME: 'Give every ticket type a name.',
  DUPLICATE_TIER_NAME: 'Ticket type names must be different.',
  INVALID_TIER_CAPACITY: 'Set how many of each ticket type.',
  INVALID_TIER_PRICE: `Paid tickets are at least ${formatKes(TIER_MIN_PRICE_CENTS)}.`,
}

/** Early tickets end at the event's time of day. */
const earlyEnd = (earlyDays: EarlyDays, eventStart: Date) =>
  new Date(eventStart.getTime() - earlyDays * DAY_MS)

/**
 * What is wrong with ticket types, in words; undefined when nothing is. `eventStart` is left out
 * where no date is ahead.
 */
export function tiersProblem(
  entries: readonly TierEntry[],
  capacity: number,
  eventStart?: Date,
  now = serverNow(),
): string | undefined {
  const sold = entries.filter(({ active }) => active)
  if (sold.length === 0) return 'Add at least one ticket type.'

  const names = sold.map(({ name }) => name.trim().toLowerCase())
  if (names.includes('')) return TIER_WORDS.INVALID_TIER_NAME
  if (new Set(names).size < names.length) return TIER_WORDS.DUPLICATE_TIER_NAME

  const quantities = sold.map(({ quantity }) => readWholeNumber(quantity) ?? 0)
  if (quantities.some((quantity) => quantity < 1)) return TIER_WORDS.INVALID_TIER_CAPACITY

  // Prices are sent of stopped ones, too.
  const prices = entries.map(({ price }) => readAmount(price))
  if (prices.includes(undefined)) return 'Enter prices in whole shillings.'
  if (sold.some(({ price }) => isTooCheap(readAmount(price)))) {
    return TIER_WORDS.INVALID_TIER_PRICE
  }

  const tooLate = sold.find(
    ({ earlyDays }) => earlyDays && eventStart && earlyEnd(earlyDays, eventStart).getTime() <= now,
  )
  if (tooLate) {
    return `Early-bird sales of “${tooLate.name.trim()}” would be over already. Pick fewer days.`
  }

  const sum = quantities.reduce((all, quantity) => all + quantity, 0)
  return sum > capacity
    ? `Ticket quantities add up to ${sum} — more than the ${capacity} people the event takes.`
    : undefined
}

const isTooCheap = (cents?: number | null) => !!cents && cents < TIER_MIN_PRICE_CENTS

/** The ticket types as the server takes them. */
export const tiersBody = (entries: readonly TierEntry[], eventStart: Date) =>
  entries.map(({ id, name, price, quantity, perks, earlyDays, active, salesEndAt }) => ({
    id,
    name: name.trim(),
    price_cents: readAmount(price) ?? 0,
    capacity: readWholeNumber(quantity) ?? 0,
    perks: perks.trim() || undefined,
    active,
    sales_end_at: earlyDays
      ? earlyEnd(earlyDays, eventStart).toISOString()
      : (salesEndAt ?? undefined),
  }))
