import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { useOwnChange } from '@/core/actions/useOwnChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import type { CompanyApproval, CompanyApprovalStatus } from '@/core/api/records/company'
import { formatDate, formatTime } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { possessive } from '@/core/format/names'
import { AnswerButtons, type Answer } from '@/core/ui/AnswerButtons'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { useSayChanges } from '@/core/ui/useSay'
import { COMPANY_APPROVAL_REASON_LABEL, formatKes } from '@/rules'

import type { PanelProps } from '../overview/panel'

const readApprovals = (companyId: string) =>
  api<CompanyApproval[]>('GET', at`/companies/${companyId}/approvals${{ status: 'all' }}`)

/** What people ask the company to pay for, and what became of it. */
export function Approvals({ company: { id }, showTop }: PanelProps) {
  const deciding = useChange('company', id)
  const approvals = useQuery({
    queryKey: ['company-approvals', id],
    queryFn: () => readApprovals(id),
  })
  const nothing = (
    <Text style={type.bodyS}>
      Nothing to approve. Bookings above the approval amount (Settings) wait here, and so do
      bookings people send for approval when they’re over their limit. You’re emailed each one, with
      a link to approve.
    </Text>
  )
  return (
    <>
      {/* Here, since its request may be over by then. */}
      <ErrorText>{deciding.error}</ErrorText>
      <LoadState query={approvals} empty={nothing}>
        {(list) =>
          list?.map((approval) => (
            <ApprovalCard
              key={approval.id}
              companyId={id}
              approval={approval}
              deciding={deciding}
              onProblem={showTop}
            />
          ))
        }
      </LoadState>
    </>
  )
}

const ANSWERED: Partial<Record<CompanyApprovalStatus, string>> = {
  funding: '✓ Approved · paid once the wallet is topped up',
  approved: '✓ Approved',
  declined: 'Declined',
  expired: 'Timed out',
  failed: 'Couldn’t pay',
}

type ApprovalProps = {
  companyId: string
  approval: CompanyApproval
  /** One at a time, of all requests. */
  deciding: ReturnType<typeof useChange>
  onProblem?: () => void
}

function ApprovalCard(props: ApprovalProps) {
  const { approval } = props
  const { status, expiresAt, amountCents, employee, booking } = approval
  const { reason, costCentre, note, mine, decisionNote } = approval
  const isWaiting = status === 'pending'
  const about = `${formatKes(amountCents)} · ${employee ?? 'Someone'}`
  useSayChanges(isWaiting ? undefined : joined(ANSWERED[status], about))
  return (
    <Card style={styles.card}>
      <Caption color={isWaiting ? colors.amber : colors.muted}>
        {isWaiting
          ? `WAITING · HELD UNTIL ${formatTime(expiresAt)}`
          : (ANSWERED[status] ?? '').toUpperCase()}
      </Caption>
      <Heading>{about}</Heading>
      {booking ? (
        <Prose style={type.body}>{`${booking.listing} · ${formatDate(booking.start)}`}</Prose>
      ) : null}
      <Prose style={type.bodyS}>
        {joined(COMPANY_APPROVAL_REASON_LABEL[reason] ?? reason, costCentre, note && `“${note}”`)}
      </Prose>
      {isWaiting && reason === 'wallet_low' ? (
        <Text style={styles.hint}>
          Approve now and it’s paid as soon as the wallet is topped up.
        </Text>
      ) : null}
      {isWaiting && mine ? (
        <Text style={type.caption}>
          Your own request — another admin or finance person approves it.
        </Text>
      ) : null}
      {!isWaiting && decisionNote ? <Text style={type.caption}>{decisionNote}</Text> : null}
      <Decision {...props} />
    </Card>
  )
}

/** What each answer is called, and makes of a request. */
const ANSWERS: Record<Answer, { path: string; becomes: readonly CompanyApprovalStatus[] }> = {
  accept: { path: 'approve', becomes: ['approved', 'funding'] },
  decline: { path: 'decline', becomes: ['declined'] },
}

function Decision({ companyId, approval, deciding, onProblem }: ApprovalProps) {
  const { id, status, mine, employee } = approval
  const sendOnce = useSendOnce()
  const change = useOwnChange(deciding, status)

  const decide = (answer: Answer) => {
    const { path, becomes } = ANSWERS[answer]
    return change(() =>
      sendOnce({
        what: answer,
        send: () => api('POST', at`/companies/${companyId}/approvals/${id}/${path}`, {}),
        find: async () => {
          const now = (await readApprovals(companyId))?.find((one) => one.id === id)
          return now && becomes.includes(now.status)
        },
      }).catch((failure: unknown) => {
        onProblem?.()
        throw failure
      }),
    )
  }
  if (status !== 'pending' || mine) return null
  return (
    <View style={styles.decision}>
      <AnswerButtons
        yes="Approve & pay"
        about={`${possessive(employee ?? 'Someone')} request`}
        busy={deciding.busy}
        onAnswer={decide}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.xs },
  hint: { ...type.bodyS, color: colors.amber },
  decision: { gap: space.sm, marginTop: space.sm },
})
