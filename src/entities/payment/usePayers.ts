import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'

import { useAuth } from '@/core/session/AuthProvider'
import { myCompaniesQuery } from '@/entities/company/queries'
import { myFamilyQuery } from '@/entities/family/queries'
import { verifiedBusinessQuery } from '@/entities/listing/queries'

import { useCardPayments } from './appConfig'
import type { CompanyRequest } from './payWithCompany'
import { planCovers, useWellnessPlansPay } from './wellnessPlan'
import { whoMayPay, type PayMethod, type Purchase } from './whoMayPay'

/** What somebody has pressed and typed. Not all of it holds for what they pressed last. */
type Choice = {
  method: PayMethod
  companyId: string | null
  /** From the work budget, though a wellness plan would pay. */
  asWork: boolean
  costCentre: string | null
  /** For whoever approves it in the company. */
  note: string
}

type For = Purchase & {
  /** The place, whose papers decide about others' money. Left out, they don't count. */
  listingId?: string
  /** Chosen on an earlier screen. */
  chosen?: PayMethod
}

/** Who may pay for something, and who was chosen. `PayWith` lets people choose. */
export function usePayers({ listingId, chosen = 'mpesa', ...purchase }: For) {
  const teen = useAuth().me?.teen ?? false
  const [choice, setChoice] = useState<Choice>({
    method: chosen,
    companyId: null,
    asWork: false,
    costCentre: null,
    note: '',
  })
  const choose = (changes: Partial<Choice>) => setChoice((last) => ({ ...last, ...changes }))

  const { data: memberships = [] } = useQuery(myCompaniesQuery)
  const plansPay = useWellnessPlansPay(listingId)
  const cardPayments = useCardPayments()
  const family = useQuery(myFamilyQuery)
  const relative = family.data?.member ?? undefined
  const place = useQuery({
    ...verifiedBusinessQuery(listingId ?? ''),
    enabled: relative !== undefined && listingId !== undefined,
  })
  const verified = listingId === undefined || place.data

  const known = { teen, cardPayments, relative, verified, memberships, plansPay }
  const payers = whoMayPay(known, purchase, choice)
  const { company } = payers
  const plan = company ? planCovers(company, purchase.kind, plansPay) : null
  const asWork = choice.asWork && plan !== null
  // Another company's cost centre doesn't count.
  const costCentre = company?.costCentres.find((name) => name === choice.costCentre)
  const needsCentre = Boolean(company?.costCentres.length) && !costCentre
  const request: CompanyRequest | undefined = company && {
    company_id: company.company.id,
    cost_centre: costCentre,
    note: choice.note.trim() || undefined,
    as_work: asWork || undefined,
  }

  return {
    ...payers,
    kind: purchase.kind,
    memberships,
    plansPay,
    /** Whoever pays for the family member, chosen or not. */
    payerName: relative?.payer_name,

    /** The allowance for this in the chosen company's wellness plan. */
    plan,
    /** The same, unless this is work: then it doesn't pay. */
    cover: asWork ? null : plan,
    asWork,
    costCentre,
    note: choice.note,
    /** What the chosen company is sent. */
    request,
    /** Why nobody can pay yet. */
    missing: needsCentre
      ? ('cost centre' as const)
      : teen && !payers.family
        ? ('family' as const)
        : null,

    /** The family's terms aren't there yet, though they decide. */
    isLoading: (teen || choice.method === 'family') && (family.isLoading || place.isLoading),
    /** Why it can't be said whether a teen's family pays. */
    familyProblem: teen ? (family.error ?? place.error) : null,
    askFamilyAgain: () => void (family.error ? family : place).refetch(),

    choose,
    /** In place of a company, if one was chosen. */
    chooseMethod: (method: PayMethod) => choose({ method, companyId: null }),
  }
}

export type Payers = ReturnType<typeof usePayers>
