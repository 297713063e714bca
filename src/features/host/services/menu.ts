import type { ServiceItem } from '@/core/api/records/listing'
import { amountText, readAmount } from '@/core/format/money'
import {
  kes,
  LISTING_MIN_PRICE_CENTS,
  raisesPrice,
  SERVICE_DEPOSIT_MIN_PRICE_KES,
  SERVICE_NAME_MIN,
  type ServiceWhere,
  formatKes,
} from '@/rules'

/** A service as it is typed. */
export type ItemDraft = {
  /** Tells it from the others, also before the server knows it. */
  key: string
  id?: string
  name: string
  price: string
  durationMin: number
  where: ServiceWhere
  depositPercent: number | null
  deliveryDays: number | null
  details: string
}

export const draftOf = (item: ServiceItem): ItemDraft => ({
  key: item.id,
  id: item.id,
  name: item.name,
  price: amountText(item.priceCents),
  durationMin: item.durationMin,
  where: item.where,
  details: item.description ?? '',
  depositPercent: item.depositPercent ?? null,
  deliveryDays: item.deliveryDays ?? null,
})

let made = 0

export const newItem = (where: ServiceWhere): ItemDraft => ({
  key: `new ${Date.now()}-${made++}`,
  name: '',
  price: '',
  details: '',
  where,
  durationMin: 60,
  depositPercent: null,
  deliveryDays: null,
})

/** Where somebody can be served, by where the provider works. */
export const placesFor = ({ atShop, atHome }: { atShop: boolean; atHome: boolean }) =>
  (atShop && atHome ? ['shop', 'home', 'both'] : [atHome ? 'home' : 'shop']) as [ServiceWhere]

export const takesDeposit = ({ price }: ItemDraft) =>
  (readAmount(price) ?? 0) >= kes(SERVICE_DEPOSIT_MIN_PRICE_KES)

/** What the menu still lacks, in words; undefined when it can be saved. */
export function menuProblem(items: readonly ItemDraft[]): string | undefined {
  if (items.length === 0) return 'Add at least one service.'
  if (items.some(({ name }) => name.trim().length < SERVICE_NAME_MIN)) {
    return 'Give every service a name.'
  }
  if (items.some(({ price }) => (readAmount(price) ?? 0) < LISTING_MIN_PRICE_CENTS)) {
    return `Every service costs at least ${formatKes(LISTING_MIN_PRICE_CENTS)}.`
  }
  return undefined
}

/** The menu as the server takes it. */
export const menuBody = (items: readonly ItemDraft[], places: readonly ServiceWhere[]) =>
  items.map((item) => ({
    id: item.id,
    name: item.name.trim(),
    description: item.details.trim() || null,
    duration_min: item.durationMin,
    price_cents: readAmount(item.price) ?? 0,
    where: places.includes(item.where) ? item.where : places[0],
    deposit_percent: takesDeposit(item) ? item.depositPercent : null,
    delivery_days: item.deliveryDays,
  }))

/** Whether a service costs more than the menu says that customers see. */
export const isDearer = (
  place: Parameters<typeof raisesPrice>[0],
  saved: readonly ServiceItem[],
  typed: readonly ItemDraft[],
) =>
  raisesPrice(
    { ...place, service: { items: saved } },
    {
      service: {
        items: typed.map(({ id, price }) => ({ id, priceCents: readAmount(price) ?? 0 })),
      },
    },
  )

/** What customers read of a menu. */
const contentOf = (items: readonly ItemDraft[]) =>
  JSON.stringify(menuBody(items, []).map(({ id: _id, where: _where, ...content }) => content))

/** Whether a menu is what the server made of the one that was sent, with ids for what was new. */
export const cameOf = (saved: readonly ItemDraft[], sent: readonly ItemDraft[]) =>
  contentOf(saved) === contentOf(sent)

const isSame = (a: ItemDraft, b: ItemDraft) => JSON.stringify(a) === JSON.stringify(b)

/**
 * The menu to save, when somebody else may have saved theirs since `before` was loaded: what this
 * person has changed, added or removed, and all else as it is by `now`.
 */
export function mergeMenu(
  before: readonly ItemDraft[],
  mine: readonly ItemDraft[],
  now: readonly ItemDraft[],
): ItemDraft[] {
  const find = (menu: readonly ItemDraft[], { id }: ItemDraft) => menu.find((one) => one.id === id)
  const kept = mine.flatMap((item) => {
    const loaded = item.id && find(before, item)
    if (!loaded || !isSame(item, loaded)) return [item]
    return find(now, item) ?? []
  })
  return [...kept, ...now.filter((item) => !find(before, item))]
}

/** The menu as it was saved, with what was typed while it was on its way. */
export function settleMenu(
  typed: readonly ItemDraft[],
  sent: readonly ItemDraft[],
  saved: readonly ItemDraft[],
): ItemDraft[] {
  const isTyped = new Map(typed.map((item) => [item.key, item]))
  const settled = saved.flatMap((item, index) => {
    const was = sent[index]
    const is = was && isTyped.get(was.key)
    if (was && !is && was.id === undefined) return []
    return is && was && !isSame(is, was) ? { ...is, id: item.id } : item
  })
  const isSent = new Set(sent.map(({ key }) => key))
  return [...settled, ...typed.filter(({ key }) => !isSent.has(key))]
}
