import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Listing, ReviewChecks } from '@/core/api/records/listing'
import type { CurrentUser } from '@/core/api/records/user'
import { formatDate } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadFailed } from '@/core/ui/LoadState'
import { Notice } from '@/core/ui/Notice'
import { colors, radius, space, type } from '@/core/ui/theme'

import { reviewChecksQuery } from '../../queries'

type ReviewChecklistProps = {
  listingId: string
  status: Listing['status']
  /** The details are open below: they are saved and sent again by a button of their own. */
  inDetails?: boolean
  /** How ZUVO knows its owner; left out for those who run it for somebody. */
  identity?: CurrentUser['kyc_status']
}

/** What a place still needs before it goes live, or why ZUVO has sent it back. */
export function ReviewChecklist({
  listingId,
  status,
  inDetails = false,
  identity,
}: ReviewChecklistProps) {
  const isReviewed = status === 'rejected' || status === 'pending_review'
  const query = useQuery({ ...reviewChecksQuery(listingId), enabled: isReviewed })
  const { data: review, error, refetch } = query
  if (!isReviewed) return null
  if (!review) return error ? <LoadFailed error={error} onRetry={refetch} /> : null
  return review.status === 'rejected' && review.sentBack ? (
    <SentBack
      listingId={listingId}
      checks={review.checks}
      sentBack={review.sentBack}
      inDetails={inDetails}
    />
  ) : (
    <Waiting {...review} identity={identity} />
  )
}

const MARKS = {
  done: { sign: '✓', color: colors.good },
  checking: { sign: '◔', color: colors.amber },
  open: { sign: '○', color: colors.muted },
  wrong: { sign: '✕', color: colors.error },
}

type ItemProps = { mark: keyof typeof MARKS; title: string; struck?: boolean; note: string }

const Item = ({ mark, title, struck = false, note }: ItemProps) => (
  <View style={styles.item}>
    <Text style={[type.title, { color: MARKS[mark].color }]}>{MARKS[mark].sign}</Text>
    <View style={styles.words}>
      <Text style={[type.title, mark === 'done' && styles.done, struck && styles.struck]}>
        {title}
      </Text>
      {note ? <Text style={type.caption}>{note}</Text> : null}
    </View>
  </View>
)

type WaitingProps = ReviewChecks & Pick<ReviewChecklistProps, 'identity'>

function Waiting({ ready: hasAll, checks, identity = 'verified' }: WaitingProps) {
  const ready = hasAll && identity === 'verified'
  return (
    <Notice
      tone={ready ? 'green' : 'amber'}
      caption={ready ? 'WITH ZUVO FOR REVIEW' : 'BEFORE ZUVO CAN APPROVE'}
    >
      {ready ? (
        <Text style={type.bodyS}>
          Everything needed is in. ZUVO usually reviews within a working day — we’ll notify you.
        </Text>
      ) : null}
      {checks.map(({ code, ok, title, fix, document, documentStatus }) => (
        <Item
          key={`${code}:${document}`}
          mark={ok ? 'done' : documentStatus === 'pending' ? 'checking' : 'open'}
          title={title}
          note={ok ? '' : fix}
        />
      ))}
      {identity === 'pending' ? (
        <Item mark="checking" title="Your ID" note="ZUVO is checking it." />
      ) : identity === 'verified' ? null : (
        <>
          <Item
            mark="open"
            title="Your ID"
            note="Places go live once their owner’s ID is verified."
          />
          <Button variant="secondary" title="Verify my ID →" onPress={() => router.push('/kyc')} />
        </>
      )}
    </Notice>
  )
}

type SentBackProps = {
  listingId: string
  checks: ReviewChecks['checks']
  sentBack: NonNullable<ReviewChecks['sentBack']>
  inDetails: boolean
}

function SentBack({ listingId, checks, sentBack, inDetails }: SentBackProps) {
  const { reasons, note } = sentBack
  const { change, busy, error } = useChange('listing', listingId)
  const failing = checks.filter(({ ok }) => !ok)
  // A reason may be one of the checks, and passes with it. The rest is for ZUVO to judge.
  const passed = checks.flatMap(({ ok, code, document }) =>
    ok ? (document ? `DOCUMENT:${document}` : code) : [],
  )
  const resubmit = () => change(() => api('POST', at`/listings/${listingId}/resubmit`))

  return (
    <Notice
      tone="red"
      caption={joined('ZUVO SENT THIS BACK', sentBack.at && formatDate(sentBack.at))}
    >
      <Text style={type.bodyS}>
        {`Fix ${reasons.length === 1 ? 'this' : 'these'}, then send it for review again.`}
      </Text>
      {reasons.map(({ code, title, fix }) => {
        const isFixed = passed.some((key) => key === code)
        return (
          <Item
            key={code}
            mark={isFixed ? 'done' : 'wrong'}
            struck={isFixed}
            title={title}
            note={isFixed ? 'Fixed' : fix}
          />
        )
      })}
      {note ? (
        <View style={styles.note}>
          <Text style={type.tag}>Note from ZUVO</Text>
          <Text style={type.bodyS}>{note}</Text>
        </View>
      ) : null}
      {failing.length > 0 ? (
        <Text style={type.bodyS}>
          {`Still needed before it can go back: ${failing.map(({ title }) => title).join(', ')}.`}
        </Text>
      ) : null}
      <ErrorText>{error}</ErrorText>
      {inDetails ? null : (
        <Button
          title={failing.length > 0 ? 'Fix the items above first' : 'Send for review again'}
          disabled={failing.length > 0}
          loading={busy}
          onPress={() => void resubmit()}
        />
      )}
    </Notice>
  )
}

const styles = StyleSheet.create({
  item: { flexDirection: 'row', gap: space.sm },
  words: { flex: 1 },
  done: { color: colors.muted },
  struck: { textDecorationLine: 'line-through' },
  note: { padding: space.md, borderRadius: radius.md, backgroundColor: colors.white },
})
