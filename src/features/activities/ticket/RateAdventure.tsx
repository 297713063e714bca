import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { space, type } from '@/core/ui/theme'
import { StarPicker } from '@/entities/review/StarPicker'
import { ADVENTURE_REVIEW_MAX } from '@/rules'

type RateAdventureProps = {
  ticketId: string
  /** The card stays busy until it has ended. */
  onDone: () => Promise<unknown>
}

/** For whoever went: how it was. */
export function RateAdventure({ ticketId, onDone }: RateAdventureProps) {
  const [rating, setRating] = useState(0)
  const [comment, setComment] = useState('')
  const { run, busy, error } = useAction()
  const send = () =>
    run(async () => {
      await api('POST', `/adventures/tickets/${encodeURIComponent(ticketId)}/review`, {
        rating,
        comment: comment.trim() || undefined,
      })
      await onDone()
    })
  return (
    <Card style={styles.card}>
      <StarPicker label="How was it?" value={rating} onChange={setRating} />
      <Field
        label="Comment (optional)"
        placeholder="Pace, route, host, organisation…"
        multiline
        maxLength={ADVENTURE_REVIEW_MAX}
        value={comment}
        onChangeText={setComment}
      />
      {error ? <ErrorText>{error}</ErrorText> : null}
      <Button
        title="Post review"
        disabled={rating === 0}
        loading={busy}
        onPress={() => void send()}
      />
      <Text style={type.caption}>
        Shown with your first and last name. Phone numbers and links aren’t allowed.
      </Text>
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
