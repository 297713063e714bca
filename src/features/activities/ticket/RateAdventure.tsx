import { StyleSheet, Text } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Locked } from '@/core/ui/locked'
import { space, type } from '@/core/ui/theme'
import { StarPicker } from '@/entities/review/StarPicker'
import { ADVENTURE_REVIEW_MAX } from '@/rules'

const NOTHING_TYPED = { rating: 0, comment: '' }

/** For whoever went: how it was. */
export function RateAdventure({ ticketId }: { ticketId: string }) {
  const form = `review ${ticketId}` as const
  const [{ rating, comment }, edit] = useKeptForm(form, NOTHING_TYPED)
  const { change, busy, error } = useChange('activity')
  const send = () =>
    change(async () => {
      await api('POST', at`/adventures/tickets/${ticketId}/review`, {
        rating,
        comment: comment.trim() || undefined,
      })
      await forgetForm(form)
    })
  return (
    <Card style={styles.card}>
      <Locked value={busy}>
        <StarPicker
          label="How was it?"
          value={rating}
          onChange={(stars) => edit({ rating: stars })}
        />
        <Field
          label="Comment (optional)"
          placeholder="Pace, route, host, organisation…"
          multiline
          maxLength={ADVENTURE_REVIEW_MAX}
          value={comment}
          onChangeText={(text) => edit({ comment: text })}
        />
      </Locked>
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
