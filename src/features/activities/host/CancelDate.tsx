import { StyleSheet } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { HostedSession } from '@/core/api/records/activity'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptText } from '@/core/forms/useKeptText'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Locked } from '@/core/ui/locked'
import { space } from '@/core/ui/theme'

import { datePath } from './queries'

const REASON_MAX = 200

/** Calls a date off, with a word to everybody who wanted to come. */
export function CancelDate({ date: { id, going } }: { date: HostedSession }) {
  const { change, busy, error } = useChange('activity')
  const form = `reason ${id}` as const
  const [reason, setReason] = useKeptText(form)

  const cancel = async () => {
    const sure = await isSure({
      title: 'Cancel this date?',
      message: `Everyone (${going}) is told and refunded in full, fees included.`,
      yes: 'Cancel date',
      no: 'Keep',
    })
    if (!sure) return
    await change(async () => {
      await api('POST', at`${datePath(id)}/cancel`, { reason: reason.trim() || undefined })
      await forgetForm(form)
    })
  }
  return (
    <Card style={styles.card}>
      <Locked value={busy}>
        <Field
          label="Reason (told to everyone)"
          placeholder="e.g. Heavy rain forecast"
          maxLength={REASON_MAX}
          multiline
          value={reason}
          onChangeText={setReason}
        />
      </Locked>
      <ErrorText>{error}</ErrorText>
      <Button
        variant="destructive"
        title="Cancel this date"
        loading={busy}
        onPress={() => void cancel()}
      />
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
