import { formatKes } from '@/rules'

import { sendNotice } from '../notifications/push'
import type { Sandbox } from '../sandbox'
import { payInvoices } from './credit'
import type { Company } from './records'
import { roleMay } from './rights'
import { payIntoCompany } from './wallet'

/* What people at ZUVO decide about a company. */

function tellAdmins(sandbox: Sandbox, { id, members }: Company, title: string, body?: string) {
  for (const { personId, role } of members) {
    if (personId && roleMay(role, 'manage')) {
      sendNotice(sandbox, personId, { title, body, route: `/company/${id}` })
    }
  }
}

const NEWS = {
  active: 'can pay with ZUVO now',
  rejected: 'isn’t approved yet',
  suspended: 'is paused by ZUVO',
} as const
export type Verdict = keyof typeof NEWS
export const VERDICTS = Object.keys(NEWS) as Verdict[]

export function judge(sandbox: Sandbox, company: Company, verdict: Verdict, note?: string) {
  Object.assign(company, { status: verdict, reviewNote: note ?? null })
  // Money may have come in while it couldn't pay.
  payInvoices(sandbox.world, company)
  tellAdmins(sandbox, company, `${company.name} ${NEWS[verdict]}`, note)
}

/** All that is in the wallet, to the company’s bank. */
export function sendMoneyBack(sandbox: Sandbox, company: Company) {
  const { id, name, walletCents } = company
  if (walletCents <= 0) return
  payIntoCompany(sandbox.world, id, { type: 'withdrawal', amountCents: -walletCents, notes: null })
  tellAdmins(sandbox, company, `ZUVO has sent ${formatKes(walletCents)} back to ${name}`)
}
