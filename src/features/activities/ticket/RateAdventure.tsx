import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { space, type } from '@/core/ui/theme'
import { StarPicker } from '@/entities/review/StarPicker'
import { ADVENTURE_REVIEW_MAX } from '@/rules'

/** For whoever went: how it was. */
export function RateAdventure({ ticketId }: { ticketId: string }) {
  const [rating, setRating] = useState(0)
  const [comment, setComment] = useState('')
  const { change, busy, error } = useChange('activity')
  const send = () =>
    change(() =>
      api('POST', at`/adventures/tickets/${ticketId}/review`, {
        rating,
        comment: comment.trim() || undefined,
      }),
    )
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
      <ErrorText>{error}</ErrorText>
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
