import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { useChange } from '@/core/actions/useChange'
import { api } from '@/core/api/client'
import type { OwnerCampaign } from '@/core/api/records/campaign'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { space, type } from '@/core/ui/theme'

import { entryPath, percentsOf, usualPercent, type CampaignPlace } from './entry'

const CAPS: readonly (number | null)[] = [null, 5, 10, 20, 50]

type EntryEditorProps = {
  campaign: OwnerCampaign
  listing: CampaignPlace
  action: ReturnType<typeof useChange>
  onClose: () => void
}

/** At which price a place takes part, and for how many bookings. */
export function EntryEditor({ campaign, listing, action, onClose }: EntryEditorProps) {
  const { change, busy, error, clearError } = action
  const { entry } = listing
  const [percent, setPercent] = useState(entry?.percent ?? usualPercent(campaign))
  const [cap, setCap] = useState(entry?.maxBookings ?? null)

  const save = () =>
    change(() => api('PUT', entryPath(campaign, listing), { percent, max_bookings: cap }), onClose)

  return (
    <View style={styles.editor}>
      <Caption>YOUR DISCOUNT</Caption>
      <Choices
        values={percentsOf(campaign)}
        labelOf={(value) => `${value}%`}
        selected={percent}
        onPick={setPercent}
      />
      <Caption>HOW MANY BOOKINGS AT THIS PRICE</Caption>
      <Choices
        values={CAPS}
        labelOf={(value) => (value === null ? 'No limit' : String(value))}
        selected={cap}
        onPick={setCap}
      />
      <Text style={type.caption}>
        {`Off the rental, before fees — you earn less on these bookings. Renters see “${campaign.name} · ${percent}% off”${cap === null ? '' : ' and how many are left near the end'}.`}
      </Text>
      <ErrorText>{error}</ErrorText>
      <Button
        title={entry ? 'Save' : `Join at ${percent}% off`}
        loading={busy}
        onPress={() => void save()}
      />
      <Button
        variant="text"
        title="Cancel"
        disabled={busy}
        onPress={() => {
          clearError()
          onClose()
        }}
      />
    </View>
  )
}

const styles = StyleSheet.create({ editor: { gap: space.sm } })
