import type { MyCompany } from '@/core/api/records/company'
import type { FamilyMember } from '@/core/api/records/family'
import {
  companyAllows,
  companySpendProblem,
  groupOf,
  LISTING_CATEGORIES,
  type AdventureKind,
  type ListingCategory,
  type PlaceKind,
} from '@/rules'

import { planAllowance, planCovers } from './wellnessPlan'

/** The ways that end on the Pay screen, as its address names them. */
export type PayMethod = 'mpesa' | 'card' | 'family'

/** What is paid for, as far as it decides who may pay. */
export type Purchase = {
  /** Of the place. Anybody's money will do while it isn't known. */
  kind?: PlaceKind
  /** A team plays: its members share the price, so no company pays and no card. */
  forTeam?: boolean
  noCard?: boolean
  noFamily?: boolean
  noCompany?: boolean
}

type Known = {
  teen: boolean
  /** Undefined while card payments are off. */
  cardPayments?: { feeBps: number }
  relative?: FamilyMember
  /** Whether a family's money may go to this place; undefined until that is known. */
  verified?: boolean
  memberships: MyCompany[]
  /** Whether wellness plans may pay at this place. */
  plansPay: boolean
}

/** What somebody has pressed. It counts only where it is possible. */
type Wish = { method: PayMethod; companyId: string | null }

const isCategory = (kind: PlaceKind): kind is ListingCategory =>
  LISTING_CATEGORIES.some((category) => category === kind)
const groupIn = (kind: PlaceKind) => (isCategory(kind) ? groupOf(kind) : kind)

/** Whose money may pay for something, and whose was chosen. */
export function whoMayPay(known: Known, purchase: Purchase, wish: Wish) {
  const { teen, relative, verified } = known
  const { kind, forTeam = false } = purchase
  const isOwnChoice = !teen && !forTeam

  const card = isOwnChoice && !purchase.noCard ? known.cardPayments : undefined
  const familyAllows =
    relative?.status === 'active' &&
    !purchase.noFamily &&
    !(forTeam && teen) &&
    (!kind || relative.groups.some((group) => group === groupIn(kind)))
  const family = familyAllows && verified ? relative : undefined
  const companies =
    isOwnChoice && !purchase.noCompany
      ? known.memberships.filter((row) => companyMayPay(row, kind, known.plansPay))
      : []

  const isPossible = (wish.method === 'card' && card) || (wish.method === 'family' && family)
  const method: PayMethod = teen ? 'family' : isPossible ? wish.method : 'mpesa'
  return {
    teen,
    card,
    /** The person's own place in the family, where its payer can pay. */
    family,
    /** Who would pay, had ZUVO checked this place. */
    familyRefused: familyAllows && verified === false ? relative.payer_name : undefined,
    companies,
    /** How many there are to choose from, M-Pesa among them. */
    choices: [!teen, card, family, ...companies].filter(Boolean).length,
    company: companies.find((row) => row.company.id === wish.companyId),
    /** How it is paid unless a company does. */
    method,
  }
}

/** Whether a company pays for such a place, out of its wellness plan or otherwise. */
const companyMayPay = (row: MyCompany, kind: PlaceKind | undefined, plansPay: boolean) =>
  row.canPay &&
  (!kind ||
    planCovers(row, kind, plansPay) !== null ||
    (!row.isDependant && companyAllows(row.allowedKinds ?? [], groupIn(kind))))

/** The same for an activity: its kinds are spending of their own, and no place has to be checked. */
export const companyPaysAdventure = (row: MyCompany, kind?: AdventureKind): boolean =>
  row.canPay &&
  (planAllowance(row, { adventureKind: kind }) !== null ||
    (!row.isDependant && (!kind || companyAllows(row.allowedKinds ?? [], kind))))

/**
 * The server's code for an amount that a company won't pay for an activity, as far as the app can
 * tell: its card may pay what the wallet lacks. Nobody can be asked to approve it, since the place isn't
 * held for so long.
 */
export function adventureProblem(
  row: MyCompany,
  kind: AdventureKind,
  amountCents: number,
): string | null {
  const allowance = planAllowance(row, { adventureKind: kind })
  if (allowance) return amountCents > allowance.leftCents ? 'OVER_WELLNESS_ALLOWANCE' : null
  const needsApproval = row.role === 'booker' && amountCents > (row.approvalOverCents ?? Infinity)
  return (
    companySpendProblem({ ...row, amountCents, walletCents: Infinity }) ??
    (needsApproval ? 'TICKETS_NEED_APPROVAL' : null)
  )
}
