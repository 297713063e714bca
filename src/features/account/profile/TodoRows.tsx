import { router } from 'expo-router'

import type { CurrentUser } from '@/core/api/records/user'
import { NavRow } from '@/core/ui/NavRow'
import { Section } from '@/core/ui/Section'
import { lacksId } from '@/entities/person/lacksId'

import { ConfirmEmail } from './ConfirmEmail'
import { QuoteRequests } from './QuoteRequests'

type TodoRowsProps = {
  me: CurrentUser
  /** How many requests wait for a quote. */
  toQuote: number
}

/** What somebody had better see to first. Nothing once all is done. */
export function TodoRows({ me, toQuote }: TodoRowsProps) {
  const needsId = lacksId(me)
  const needsEmail = !me.email || !me.email_verified
  const count = [needsId, needsEmail, toQuote > 0].filter(Boolean).length
  if (count === 0) return null
  return (
    <Section title="To do" count={count}>
      {needsId ? (
        <NavRow
          icon="shield"
          title="Verify your ID"
          sub="Needed for cars, stays, home visits and paid hosting · 2 min"
          attention
          onPress={() => router.push('/kyc')}
        />
      ) : null}
      {me.email && needsEmail ? <ConfirmEmail email={me.email} /> : null}
      {me.email ? null : (
        <NavRow
          icon="mail"
          title="Add your email"
          sub="Receipts, and sign-in help without SMS"
          attention
          onPress={() => router.push('/handle')}
        />
      )}
      {toQuote > 0 ? <QuoteRequests waiting={toQuote} /> : null}
    </Section>
  )
}
