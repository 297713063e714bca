/*
 * Draws a company’s wallet panel from the one `company` record it is handed; nothing is fetched
 * here. The balance comes first, then a notice for each invoice that isn’t paid, then the ways to
 * put money in, and last the movements. Topping up and the saved card are for active companies
 * only, while balance, invoices and movements show whatever the status is.
 */
import { StyleSheet, Text } from 'react-native'

import type { CompanyAccount, CompanyInvoice } from '@/core/api/records/company'
import { formatDate } from '@/core/format/dates'
import { longMonth } from '@/core/months'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import type { PanelProps } from '../overview/panel'
import { CompanyCard } from './CompanyCard'
import { Movements } from './Movements'
import { TopUp } from './TopUp'

/** The company’s money: what is there, what is owed, and how more gets in. */
export function Wallet({ company }: PanelProps) {
  // A list that is absent counts as empty, so its part of the panel is left out rather than
  // failing.
  const { status, invoices = [], transactions = [], cardTopup, savedCard } = company
  const isActive = status === 'active'
  return (
    <>
      <Balance company={company} />
      {invoices
        .filter((invoice) => invoice.status !== 'paid')
        .map((invoice) => (
          <Invoice key={invoice.id} invoice={invoice} />
        ))}
      {isActive ? <TopUp company={company} /> : null}
      {isActive && cardTopup && savedCard ? (
        <CompanyCard companyId={company.id} feeBps={cardTopup.feeBps} settings={savedCard} />
      ) : null}
      {transactions.length > 0 ? <Movements transactions={transactions} /> : null}
    </>
  )
}

function Balance({ company }: { company: CompanyAccount }) {
  // The limit has no default on purpose of the check below: absent or 0, it hides the whole line
  // about credit, while an absent balance still shows as zero.
  const { walletBalanceCents = 0, creditLimitCents: limit } = company
  const { owedOnAccountCents: owed = 0, creditAvailableCents: available = 0 } = company
  return (
    <Card style={styles.card}>
      <Caption>COMPANY WALLET</Caption>
      <Text numberOfLines={1} adjustsFontSizeToFit style={type.amount}>
        {formatKes(walletBalanceCents)}
      </Text>
      <Text style={type.caption}>
        Bookings paid with the company come out of here; refunds and deposits come back here.
      </Text>
      {limit ? (
        <Prose style={type.bodyS}>
          {`On account: ${formatKes(owed)} owed · ${formatKes(available)} of ${formatKes(limit)} credit available (at listings that accept company invoices)`}
        </Prose>
      ) : null}
    </Card>
  )
}

function Invoice({ invoice }: { invoice: CompanyInvoice }) {
  // Paid invoices were dropped by `Wallet`, so whatever isn’t overdue here is still due. The title
  // shows only the rest: 500000 cents with 200000 paid asks for 300000.
  const { number, status, amountCents, paidCents, dueAt, period } = invoice
  const isOverdue = status === 'overdue'
  // Only the last letter tells the half of the month: a period ending in A is the first half, and
  // every other ending reads as the second.
  const half = period.endsWith('A') ? '1st–15th' : '16th–end'
  return (
    <Notice
      tone={isOverdue ? 'red' : 'amber'}
      caption={`${isOverdue ? 'OVERDUE — CREDIT PAUSED' : 'INVOICE DUE'} · ${number}`}
      title={`${formatKes(amountCents - paidCents)} due ${formatDate(dueAt)}`}
      text={`Bookings on account, ${half} ${longMonth(period)}. Top up the wallet (M-Pesa or bank transfer) and it’s paid automatically.`}
    />
  )
}

const styles = StyleSheet.create({ card: { gap: space.sm } })
