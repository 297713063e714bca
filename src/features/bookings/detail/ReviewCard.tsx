import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { BookingReview, Review } from '@/core/api/records/listing'
import { haptics } from '@/core/device/haptics'
import { dateAndTime } from '@/core/format/dates'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { Divider } from '@/core/ui/Divider'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Locked } from '@/core/ui/locked'
import { Missing } from '@/core/ui/Missing'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { bookingReviewQuery } from '@/entities/review/queries'
import { quoted, tagsText } from '@/entities/review/reviewText'
import { StarPicker } from '@/entities/review/StarPicker'
import { Stars } from '@/entities/review/Stars'
import { REVIEW_COMMENT_MAX } from '@/rules'

const MAX_TAGS = 4
const POSITIVE_FROM_STARS = 4

const RENTER = {
  heading: '⭐ REVIEW THIS SPACE',
  question: 'How was it overall?',
  comment: 'Anything else? (shown publicly)',
  theirs: 'The host rated you',
}
const OWNER: typeof RENTER = {
  heading: '⭐ REVIEW YOUR RENTER',
  question: 'How was this renter?',
  comment: 'Anything else? (private — only the renter and ZUVO see it)',
  theirs: 'Your renter’s review',
}

const isRenter = ({ direction }: BookingReview) => direction === 'renter_reviews_listing'
const wordsFor = (state: BookingReview) => (isRenter(state) ? RENTER : OWNER)

/**
 * What the two sides of a booking say of each other. Nothing while there is nothing to say, or
 * while that isn’t known.
 */
export function ReviewCard({ bookingId }: { bookingId: string }) {
  const [editing, setEditing] = useState(false)
  const { data: state } = useQuery(bookingReviewQuery(bookingId))
  if (!state || !(state.canWrite || state.mine || state.theirs)) return null

  const words = wordsFor(state)
  const { mine, theirs } = state
  return (
    <Card style={styles.card}>
      <Caption>{words.heading}</Caption>
      {state.canWrite || editing ? (
        <ReviewForm
          bookingId={bookingId}
          state={state}
          editing={editing}
          onDone={() => setEditing(false)}
        />
      ) : mine ? (
        <View style={styles.written}>
          <Text style={type.label}>Your review</Text>
          <Written review={mine} />
          <Prose style={type.caption}>
            {mine.publishedAt
              ? 'Published'
              : `Goes live when they review too, or on ${state.deadline ? dateAndTime(state.deadline) : 'the deadline'}.`}
          </Prose>
          {state.canEdit ? (
            <Button
              variant="text"
              title="Edit"
              onPress={() => setEditing(true)}
              style={styles.edit}
            />
          ) : null}
        </View>
      ) : null}
      {theirs ? (
        <>
          <Divider />
          <View style={styles.written}>
            <Text style={type.label}>{words.theirs}</Text>
            <Written review={theirs} />
          </View>
        </>
      ) : null}
    </Card>
  )
}

function Written({ review }: { review: Review }) {
  return (
    <>
      <Stars value={review.rating} />
      {review.tags.length > 0 ? <Text style={type.bodyS}>{tagsText(review)}</Text> : null}
      {review.comment ? <Text style={type.body}>{quoted(review.comment)}</Text> : null}
    </>
  )
}

const typedOf = (mine?: Review | null) => ({
  rating: mine?.rating ?? 0,
  accuracy: mine?.accuracy ?? 0,
  tags: mine?.tags ?? [],
  comment: mine?.comment ?? '',
})

type ReviewFormProps = {
  bookingId: string
  state: BookingReview
  editing: boolean
  onDone: () => void
}

function ReviewForm({ bookingId, state, editing, onDone }: ReviewFormProps) {
  const { change, busy, error } = useChange('booking', bookingId)
  const [start] = useState(() => typedOf(editing ? state.mine : undefined))
  const form = `review ${bookingId}` as const
  const [{ rating, accuracy, tags, comment }, edit] = useKeptForm(form, start)

  const words = wordsFor(state)
  const asksAccuracy = isRenter(state)
  const { positive, negative } = state.tags
  const offered = rating === 0 ? [] : rating >= POSITIVE_FROM_STARS ? positive : negative

  const isBegun = rating > 0 || accuracy > 0 || comment !== ''
  const missing =
    rating === 0
      ? 'Say with stars how it was overall.'
      : asksAccuracy && accuracy === 0
        ? 'Say with stars whether it was as described.'
        : undefined

  const finish = () => {
    onDone()
    // Without its form the card is so much shorter that it may have gone off a small screen.
    showToast('Review saved')
  }
  const save = () =>
    change(async () => {
      await api('POST', at`/bookings/${bookingId}/review`, {
        rating,
        accuracy: asksAccuracy && accuracy ? accuracy : undefined,
        tags,
        comment: comment.trim() || undefined,
      })
      haptics.success()
      await forgetForm(form)
    }, finish)
  const cancel = () => {
    void forgetForm(form)
    onDone()
  }

  const toggle = (tag: string) =>
    edit({
      tags: tags.includes(tag)
        ? tags.filter((other) => other !== tag)
        : [...tags, tag].slice(-MAX_TAGS),
    })

  return (
    <View style={styles.form}>
      <Locked value={busy}>
        <StarPicker
          label={words.question}
          value={rating}
          onChange={(stars) => edit({ rating: stars, tags: [] })}
        />
        {asksAccuracy ? (
          <StarPicker
            label="Was it as described?"
            value={accuracy}
            onChange={(stars) => edit({ accuracy: stars })}
          />
        ) : null}
        {offered.length > 0 ? (
          <Choices values={offered} labelOf={(tag) => tag} selected={tags} onPick={toggle} />
        ) : null}
        <Field
          label={words.comment}
          placeholder="Optional"
          multiline
          maxLength={REVIEW_COMMENT_MAX}
          value={comment}
          onChangeText={(text) => edit({ comment: text })}
        />
      </Locked>
      <ErrorText>{error}</ErrorText>
      <Missing>{isBegun && missing}</Missing>
      <Button
        title={editing ? 'Save changes' : 'Submit review'}
        disabled={missing !== undefined}
        loading={busy}
        onPress={() => void save()}
      />
      {editing ? <Button variant="text" title="Cancel" disabled={busy} onPress={cancel} /> : null}
      {state.deadline ? (
        <Prose style={type.caption}>
          {`Open until ${dateAndTime(state.deadline)}. Reviews go live when you’ve both reviewed — so nobody can reply in kind.`}
        </Prose>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  written: { gap: space.xs },
  edit: { alignSelf: 'flex-start', paddingHorizontal: 0 },
  form: { gap: space.md },
})
