import { html } from 'hono/html'

import { formatKes } from '@/rules'

import { calls, type Html } from '../page/layout'
import type { World } from '../world'
import type { Company } from './records'
import type { Verdict } from './review'

const STATE = {
  pending: 'waits to be checked',
  active: 'approved',
  rejected: 'refused',
  suspended: 'suspended',
  closed: 'closed',
} as const

const whatIsKnown = ({ kraPin, address, partnerCode, status }: Company) =>
  [STATE[status], kraPin ?? 'no KRA PIN', address, partnerCode && `through ${partnerCode}`]
    .filter(Boolean)
    .join(' · ')

const withReason = (company: Company, verdict: Verdict, label: string) =>
  html`<details id="${verdict}-${company.id}" class="more">
    <summary>${label}</summary>
    <form data-call="/sandbox/companies/${company.id}/review">
      <input type="hidden" name="verdict" value="${verdict}" />
      <label>Why <input name="note" /></label>
      <button>${label}</button>
    </form>
  </details>`

/** What ZUVO decides about companies, those that wait for it first. */
export const companyCard = (world: World): Html[] =>
  [...world.companies.values()]
    .filter(({ status }) => status !== 'closed')
    .sort((one, other) => Number(other.status === 'pending') - Number(one.status === 'pending'))
    .flatMap((company) => {
      const { id, name, status, walletCents } = company
      const path = `/sandbox/companies/${id}`
      return [
        html`<div id="company-${id}" class="booking">
          <b>${name}</b>
          <small>${whatIsKnown(company)}</small>
          <div class="choices">
            ${
              status !== 'active' &&
              html`<button class="primary" ${calls(`${path}/review`, { verdict: 'active' })}>
                Approve ${name}
              </button>`
            }
            ${
              walletCents > 0 &&
              html`<button ${calls(`${path}/money-back`)}>
                Send ${formatKes(walletCents)} back
              </button>`
            }
          </div>
        </div>`,
        status === 'pending'
          ? withReason(company, 'rejected', `Refuse ${name}`)
          : status === 'active'
            ? withReason(company, 'suspended', `Suspend ${name}`)
            : [],
      ].flat()
    })
