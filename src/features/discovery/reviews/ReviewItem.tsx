import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at, postOnce } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { Review } from '@/core/api/records/listing'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { Button } from '@/core/ui/Button'
import { ask, tell } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Locked } from '@/core/ui/locked'
import { Prose } from '@/core/ui/Prose'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { byline, tagsText } from '@/entities/review/reviewText'
import { Stars } from '@/entities/review/Stars'
import { REVIEW_RESPONSE_MAX } from '@/rules'

const SHORTEST_REPLY = 2

type ReviewItemProps = {
  /** A published one. */
  r: Review
  listingId: string
  /** The place is this person's own. */
  canReply: boolean
  signedIn: boolean
}

export function ReviewItem({ r, listingId, canReply, signedIn }: ReviewItemProps) {
  const [replying, setReplying] = useState(false)

  return (
    <View style={styles.review}>
      <View style={styles.top}>
        <Stars value={r.rating} size={14} />
        <Text style={type.caption}>{byline(r)}</Text>
      </View>
      {r.tags.length > 0 ? <Text style={type.bodyS}>{tagsText(r)}</Text> : null}
      {r.comment ? <Prose style={type.body}>{r.comment}</Prose> : null}

      {replying ? (
        <Reply review={r} listingId={listingId} onClose={() => setReplying(false)} />
      ) : (
        <>
          {r.ownerResponse ? (
            <View style={styles.reply}>
              <Text style={styles.replyTitle}>Host’s reply</Text>
              <Prose style={styles.replyText}>{r.ownerResponse}</Prose>
            </View>
          ) : null}
          {canReply ? (
            <Button
              variant="text"
              title={r.ownerResponse ? 'Edit reply' : 'Reply'}
              onPress={() => setReplying(true)}
              style={styles.link}
            />
          ) : signedIn ? (
            <Button
              variant="text"
              title="Report"
              onPress={() => void report(r.id)}
              style={styles.link}
            />
          ) : null}
        </>
      )}
    </View>
  )
}

type ReplyProps = { review: Review; listingId: string; onClose: () => void }

function Reply({ review, listingId, onClose }: ReplyProps) {
  const [start] = useState({ text: review.ownerResponse ?? '' })
  const form = `reply ${review.id}` as const
  const [{ text }, edit] = useKeptForm(form, start)
  const trimmed = text.trim()
  const { change, busy, error } = useChange('listing', listingId)
  const close = () => {
    void forgetForm(form)
    onClose()
  }
  const post = () =>
    change(() => api('POST', at`/reviews/${review.id}/response`, { text: trimmed }), close)
  return (
    <Fields style={styles.form}>
      <Locked value={busy}>
        <Field
          label="Your public reply"
          multiline
          maxLength={REVIEW_RESPONSE_MAX}
          value={text}
          onChangeText={(typed) => edit({ text: typed })}
        />
      </Locked>
      <ErrorText>{error}</ErrorText>
      <Button
        title="Post reply"
        disabled={trimmed.length < SHORTEST_REPLY}
        loading={busy}
        onPress={() => void post()}
      />
      <Button variant="text" title="Cancel" disabled={busy} onPress={close} />
    </Fields>
  )
}

async function report(reviewId: string) {
  const reason = await ask({
    title: 'Report this review?',
    message: 'Fake, abusive, or asks to pay outside ZUVO?',
    buttons: [
      { key: 'cancel', label: 'Cancel', style: 'cancel' },
      { key: 'fake', label: 'Fake / not about this booking' },
      { key: 'abuse', label: 'Abusive' },
    ],
  })
  if (reason !== 'fake' && reason !== 'abuse') return
  try {
    await postOnce(at`/reviews/${reviewId}/report`, { reason }, { place: `report ${reviewId}` })
  } catch (error) {
    return tell('Couldn’t report', errorMessage(error))
  }
  await tell('Thanks', 'ZUVO will take a look.')
}

const styles = StyleSheet.create({
  review: { gap: space.xs },
  top: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: space.md,
  },
  reply: {
    gap: 2,
    marginTop: space.sm,
    padding: space.md,
    borderRadius: radius.md,
    backgroundColor: colors.forestTint,
  },
  replyTitle: { ...type.caption, fontFamily: font.bold, color: colors.forest },
  replyText: { ...type.bodyS, color: colors.ink },
  link: { alignSelf: 'flex-start', minHeight: 28, paddingHorizontal: 0 },
  form: { marginTop: space.md },
})
