import type { CompanyRate } from '@/core/api/records/companyRate'
import { COMPANY_RATE_MAX_BPS, COMPANY_RATE_MIN_BPS } from '@/rules'

import { textIn, type Body } from '../http'
import { idOf, newId } from '../ids'
import { kept } from '../kept'
import { listingId } from '../listings/place'
import type { StoredListing } from '../listings/records'
import { listingFor } from '../listings/rights'
import { personId } from '../people/seed'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import type { Company } from './records'
import { companyId } from './seed'

type StoredRate = Omit<CompanyRate, 'company'> & { ownerId: string; companyId: string }

const ratesOf = kept((): StoredRate[] => [
  {
    id: idOf('rate:freight'),
    ownerId: personId('owner'),
    companyId: companyId('freight'),
    discountBps: 1000,
    listingIds: [listingId('wood-avenue-basketball')],
    active: true,
  },
])

/** What the owner of a place takes off for a company's people: the best of the rates there. */
export function rateAt(
  world: World,
  { id: payer }: Company,
  listing: Pick<StoredListing, 'id' | 'ownerId'> | undefined,
): number {
  if (!listing) return 0
  const isForPlace = ({ ownerId, companyId, listingIds, active }: StoredRate) =>
    active &&
    companyId === payer &&
    ownerId === listing.ownerId &&
    (listingIds.length === 0 || listingIds.includes(listing.id))
  const rates = ratesOf(world).filter(isForPlace)
  return Math.max(0, ...rates.map(({ discountBps }) => discountBps))
}

export const ratesFrom = (world: World, owner: Person): CompanyRate[] =>
  ratesOf(world)
    .filter(({ ownerId }) => ownerId === owner.id)
    .map(({ id, discountBps, listingIds, active, ...rate }) => {
      const company = world.companies.get(rate.companyId)
      return { id, discountBps, listingIds, active, company: company && { name: company.name } }
    })

export const companyWithRef = (world: World, ref: string): Company =>
  [...world.companies.values()].find((company) => company.ref === ref) ??
  refuse(404, 'COMPANY_PAGE_NOT_FOUND')

/** Adds one, or pauses or resumes one that is there. */
export function changeRate(world: World, owner: Person, body: Body) {
  const own = ratesOf(world).filter(({ ownerId }) => ownerId === owner.id)
  if (body.rate_id !== undefined) {
    const rate = own.find(({ id }) => id === body.rate_id) ?? refuse(404, 'NOT_FOUND')
    rate.active = body.active === true
    return
  }

  const { id: companyId } = companyWithRef(world, textIn(body, 'company_ref'))
  const { listing_ids: ids } = body
  const discountBps = Number(body.discount_bps)
  const isRate =
    Number.isInteger(discountBps) &&
    discountBps >= COMPANY_RATE_MIN_BPS &&
    discountBps <= COMPANY_RATE_MAX_BPS
  if (!isRate) refuse(400, 'INVALID_RATE')
  const listingIds = (Array.isArray(ids) ? ids.map(String) : []).map(
    (id) => listingFor(world, owner, id, 'own').id,
  )

  // The same places once more: the first answer got lost, or the owner has thought again.
  const samePlaces = ({ listingIds: known }: StoredRate) =>
    known.length === listingIds.length && known.every((id) => listingIds.includes(id))
  const same = own.find((rate) => rate.companyId === companyId && samePlaces(rate))
  if (same) Object.assign(same, { discountBps, active: true })
  else {
    const ownerId = owner.id
    ratesOf(world).push({ id: newId(), ownerId, companyId, discountBps, listingIds, active: true })
  }
}
