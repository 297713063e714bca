/*
 * Lists the reviews of an activity under their average and lets the host answer those without a
 * reply. The list remembers which review is being answered and shows the form beneath it. The form
 * keeps its text under a key of its own, posts it, then forgets the text and tells the list to
 * close it.
 */
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Adventure } from '@/core/api/records/activity'
import { formatDate } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptText } from '@/core/forms/useKeptText'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'
import { Locked } from '@/core/ui/locked'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { ADVENTURE_REVIEW_MAX } from '@/rules'

/** What people who went say of it, and what the host answers. */
export function AdventureReviews({ a }: { a: Adventure }) {
  // There is a single id, so opening a second form closes the first. The text typed there is held
  // by useKeptText under that review's key, not in this state.
  const [replyingTo, setReplyingTo] = useState<string>()
  // The average has one decimal, so 4 reads "4.0". A rating of 4 gives four full stars and one
  // empty. Ratings must stay between 0 and 5, because repeat throws on a negative count.
  const { summary, items } = a.reviews
  return (
    <Card style={styles.card}>
      <Heading>
        {summary.count > 0
          ? `★ ${summary.average.toFixed(1)} · ${countOf(summary.count, 'review')}`
          : 'Reviews'}
      </Heading>
      {items.length === 0 ? (
        <Text style={type.bodyS}>No reviews yet — people who go can rate it afterwards.</Text>
      ) : null}
      {items.map(({ id, rating, name, comment, at, hostReply }) => (
        <View key={id} style={styles.review}>
          <Text
            aria-label={`${rating} out of 5 stars, ${name}`}
            style={type.title}
          >{`${'★'.repeat(rating)}${'☆'.repeat(5 - rating)} · ${name}`}</Text>
          {comment ? <Text style={type.body}>{comment}</Text> : null}
          <Prose style={type.caption}>{formatDate(at)}</Prose>
          {hostReply ? <Text style={styles.reply}>{`Host: ${hostReply}`}</Text> : null}
          {a.isHost && !hostReply && replyingTo !== id ? (
            <Button
              variant="text"
              title="Reply"
              aria-label={`Reply to ${name}`}
              onPress={() => setReplyingTo(id)}
              style={styles.link}
            />
          ) : null}
          {replyingTo === id ? (
            <ReplyForm
              reviewId={id}
              // By then, the host may be answering somebody else.
              onSent={() => setReplyingTo((open) => (open === id ? undefined : open))}
            />
          ) : null}
        </View>
      ))}
    </Card>
  )
}

function ReplyForm({ reviewId, onSent }: { reviewId: string; onSent: () => void }) {
  // The review's id is part of the key, so drafts for two reviews don't mix. "as const" keeps the
  // type as a "reply …" pattern instead of a plain string.
  const form = `reply ${reviewId}` as const
  const [text, setText] = useKeptText(form)
  const { change, busy, error } = useChange('activity')
  // A reply of nothing but spaces becomes empty and leaves the button disabled. What is posted is
  // the trimmed text, while the field keeps the spaces as typed.
  const trimmed = text.trim()
  const send = () =>
    change(
      () => api('POST', at`/adventures/reviews/${reviewId}/reply`, { text: trimmed }),
      () => {
        // The draft is dropped here and not before the request, so that a reply which fails to go
        // out can be sent again without retyping. Closing the form doesn't wait for it.
        void forgetForm(form)
        onSent()
      },
    )
  return (
    <Fields>
      <Locked value={busy}>
        <Field
          label="Your reply"
          multiline
          maxLength={ADVENTURE_REVIEW_MAX}
          value={text}
          onChangeText={setText}
        />
      </Locked>
      <ErrorText>{error}</ErrorText>
      <Button title="Post reply" disabled={!trimmed} loading={busy} onPress={() => void send()} />
    </Fields>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  review: {
    gap: space.xs,
    paddingTop: space.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  reply: { ...type.bodyS, fontStyle: 'italic' },
  link: { alignSelf: 'flex-start', paddingHorizontal: 0 },
})
