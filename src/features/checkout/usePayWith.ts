import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'

import { useAuth } from '@/core/session/AuthProvider'
import { myCompaniesQuery } from '@/entities/company/queries'
import { myFamilyQuery } from '@/entities/family/queries'
import { verifiedBusinessQuery } from '@/entities/listing/queries'
import { useCardPayments } from '@/entities/payment/switches'
import { planCovers, useWellnessPlansPay } from '@/entities/payment/wellnessPlan'
import { companyMayPay, familyMayPay, type PayMethod } from '@/entities/payment/whoMayPay'
import type { ListingCategory } from '@/rules'

/** What somebody has pressed. Not all of it holds for what they pressed last. */
const FIRST_WISH = {
  method: 'mpesa' as PayMethod,
  companyId: null as string | null,
  /** From the work budget, though a wellness plan would pay. */
  asWork: false,
  weeks: 1,
  costCentre: null as string | null,
  note: '',
}

type Booked = { listingId: string; category?: ListingCategory; forTeam: boolean }

/** Who may pay for an hourly booking, and who was chosen. */
export function usePayWith({ listingId, category, forTeam }: Booked) {
  const teen = useAuth().me?.teen ?? false
  const [wish, setWish] = useState(FIRST_WISH)
  const change = (changes: Partial<typeof wish>) => setWish((last) => ({ ...last, ...changes }))

  const plansPay = useWellnessPlansPay(listingId)
  const { data: memberships = [] } = useQuery(myCompaniesQuery)
  const othersPay = !forTeam && !teen
  const companies = othersPay
    ? memberships.filter((row) => companyMayPay(row, category, plansPay))
    : []
  const company = companies.find((row) => row.company.id === wish.companyId)

  const cardPayments = useCardPayments()
  const card = othersPay ? cardPayments : undefined

  const relative = useQuery(myFamilyQuery).data?.member
  const { data: verified } = useQuery({
    ...verifiedBusinessQuery(listingId),
    enabled: relative !== undefined,
  })
  const familyMay = familyMayPay(relative, { category, forTeam, teen })
  const family = familyMay && verified ? relative : undefined

  const method: PayMethod =
    (wish.method === 'card' && card) || (wish.method === 'family' && family)
      ? wish.method
      : teen
        ? 'family'
        : 'mpesa'

  return {
    teen,
    card,
    /** The family member's own record, where their payer can be chosen. */
    family,
    /** Who would pay, were this place checked. */
    familyRefused: familyMay && verified === false ? relative.payer_name : undefined,
    /** Whoever pays for the family member, chosen or not. */
    payerName: relative?.payer_name,
    memberships,
    companies,
    plansPay,
    choices: Number(!teen) + Number(Boolean(card)) + Number(Boolean(family)) + companies.length,

    /** Only without a company. */
    method: company ? null : method,
    company,
    asWork:
      wish.asWork && company !== undefined && planCovers(company, category, plansPay) !== null,
    weeks: company ? wish.weeks : 1,
    /** Another company's cost centre doesn't count. */
    costCentre: company?.costCentres.find((name) => name === wish.costCentre),
    note: wish.note,

    chooseMethod: (chosen: PayMethod) => change({ method: chosen, companyId: null, weeks: 1 }),
    change,
  }
}

export type PayWith = ReturnType<typeof usePayWith>
