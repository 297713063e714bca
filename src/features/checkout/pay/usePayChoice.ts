import { useIsFetching, useQuery } from '@tanstack/react-query'
import { useState } from 'react'

import type { Booking } from '@/core/api/records/booking'
import { unbroken } from '@/core/format'
import { useAuth } from '@/core/session/AuthProvider'
import { myCompaniesQuery } from '@/entities/company/queries'
import { myFamilyQuery } from '@/entities/family/queries'
import { verifiedBusinessQuery } from '@/entities/listing/queries'
import type { CompanyRequest } from '@/entities/payment/payWithCompany'
import { useCardPayments, useWalletPayments } from '@/entities/payment/switches'
import { planCovers, useWellnessPlansPay } from '@/entities/payment/wellnessPlan'
import type { PayMethod } from '@/entities/payment/whoMayPay'

import { waysToPay } from './payment'

/** What somebody has pressed and typed. Not all of it holds for what they pressed last. */
type Wish = {
  method: PayMethod
  companyId: string | null
  useWallet: boolean
  /** The other M-Pesa number as typed; null while the person's own pays. */
  phone: string | null
  /** The choice of who pays is open. */
  choosing: boolean
  /** From the work budget, though a wellness plan would pay. */
  asWork: boolean
  costCentre: string | null
  /** For whoever approves it in the company. */
  note: string
}

export type PayChoice = ReturnType<typeof usePayChoice>

/** Who may pay for a held booking, and who was chosen: first of all `chosen`, on another screen. */
export function usePayChoice(booking: Booking, chosen: PayMethod | undefined) {
  const { me } = useAuth()
  const [wish, setWish] = useState<Wish>({
    method: chosen ?? 'mpesa',
    companyId: null,
    useWallet: true,
    phone: null,
    choosing: !chosen,
    asWork: false,
    costCentre: null,
    note: '',
  })

  const { listingId } = booking
  const category = booking.listing?.category
  const { data: memberships = [] } = useQuery(myCompaniesQuery)
  const family = useQuery(myFamilyQuery)
  const relative = family.data?.member
  const place = useQuery({ ...verifiedBusinessQuery(listingId), enabled: relative !== undefined })
  const plansPay = useWellnessPlansPay(listingId)
  const cardPayments = useCardPayments()
  const walletPayments = useWalletPayments()
  const ways = waysToPay(
    {
      booking,
      me,
      cardPayments,
      walletPayments,
      relative,
      verified: place.data,
      memberships,
      plansPay,
    },
    wish,
  )
  const familyIsAsked = me?.teen || wish.method === 'family'
  const familyLoading = familyIsAsked && (family.isLoading || place.isLoading)
  // Until the server's switches are there, the wallet would be missing from the price.
  const switchesLoading = useIsFetching({
    queryKey: ['app-config'],
    predicate: ({ state }) => state.data === undefined,
  })

  return {
    /** What is to be paid how won't change by itself any more. */
    isKnown: !familyLoading && switchesLoading === 0,
    /** Why it can't be said whether a teen's family pays. */
    familyProblem: me?.teen ? (family.error ?? place.error) : null,
    askFamilyAgain: () => void (family.error ? family : place).refetch(),
    ways,
    wish,
    change: (changes: Partial<Wish>) => setWish((last) => ({ ...last, ...changes })),
    memberships,
    plansPay,
    category,
    /** Whoever pays for the family member, chosen or not. */
    payerName: relative?.payer_name ?? '',
    /** Where the M-Pesa prompt goes. */
    to: unbroken(wish.phone?.trim() || me?.phone_masked || 'your number'),
    /** Undefined until all is said that the chosen company has to know. */
    companyRequest: companyRequest(),
  }

  function companyRequest(): CompanyRequest | undefined {
    const { company: row } = ways
    // Another company's cost centre doesn't count.
    const centre = row?.costCentres.find((name) => name === wish.costCentre)
    if (!row || (row.costCentres.length > 0 && !centre)) return undefined
    return {
      company_id: row.company.id,
      cost_centre: centre,
      note: wish.note.trim() || undefined,
      as_work: (wish.asWork && planCovers(row, category, plansPay) !== null) || undefined,
    }
  }
}
