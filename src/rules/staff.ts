/** The platform's own people: their roles, and the book in which its money is kept. */
import { kes } from './money'

/** Lowest rank first. */
export const ADMIN_ROLES = ['ops', 'senior_ops', 'admin'] as const
export type AdminRole = (typeof ADMIN_ROLES)[number]

/** Whether someone holds at least this role. */
export function hasAdminRole(role: string | null | undefined, needed: AdminRole): boolean {
  const rankNeeded = ADMIN_ROLES.indexOf(needed)
  return rankNeeded >= 0 && ADMIN_ROLES.findIndex((known) => known === role) >= rankNeeded
}

/** The largest claim that doesn't need an admin. */
export const SENIOR_OPS_CLAIM_LIMIT = kes(30_000)

export const roleNeededForClaim = (claimCents: number): AdminRole =>
  claimCents <= SENIOR_OPS_CLAIM_LIMIT ? 'senior_ops' : 'admin'

export const REVENUE_ENTRY_TYPES = ['withdrawal', 'expense', 'other_income', 'adjustment'] as const
export type RevenueEntryType = (typeof REVENUE_ENTRY_TYPES)[number]

export const REVENUE_ENTRY_LABEL: Record<RevenueEntryType, string> = {
  withdrawal: 'Withdrawal to ZUVO’s account',
  expense: 'Expense paid',
  other_income: 'Other income',
  adjustment: 'Correction',
}

export const EXPENSE_CATEGORIES = [
  'sms',
  'email',
  'hosting',
  'payments',
  'salaries',
  'marketing',
  'insurance',
  'legal',
  'tax',
  'office',
  'other',
] as const
export type ExpenseCategory = (typeof EXPENSE_CATEGORIES)[number]

export const EXPENSE_CATEGORY_LABEL: Record<ExpenseCategory, string> = {
  sms: 'SMS',
  email: 'Email',
  hosting: 'Hosting & software',
  payments: 'Payment & bank charges',
  salaries: 'Salaries & contractors',
  marketing: 'Marketing',
  insurance: 'Insurance',
  legal: 'Legal & compliance',
  tax: 'Tax',
  office: 'Office',
  other: 'Other',
}
