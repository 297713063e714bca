import type { MyCompany } from '@/core/api/records/company'
import type { FamilyMember } from '@/core/api/records/family'
import { companyAllows, groupOf, type ListingCategory } from '@/rules'

import { planCovers } from './wellnessPlan'

/** The ways that end on the Pay screen, as its address names them. */
export type PayMethod = 'mpesa' | 'card' | 'family'

/** Whether a company pays for such a place, out of its wellness plan or otherwise. */
export const companyMayPay = (
  row: MyCompany,
  category: ListingCategory | undefined,
  plansPay: boolean,
) =>
  row.canPay &&
  (!category ||
    planCovers(row, category, plansPay) !== null ||
    (!row.isDependant && companyAllows(row.allowedKinds ?? [], groupOf(category))))

/** Whether a family pays for such a place, if ZUVO has checked it. */
export const familyMayPay = (
  relative: FamilyMember | undefined,
  { category, forTeam, teen }: { category?: ListingCategory; forTeam: boolean; teen: boolean },
): relative is FamilyMember =>
  relative?.status === 'active' &&
  !(forTeam && teen) &&
  (!category || relative.groups.some((group) => group === groupOf(category)))
