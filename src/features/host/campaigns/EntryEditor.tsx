import { useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import type { useChange } from '@/core/actions/useChange'
import { api } from '@/core/api/client'
import type { OwnerCampaign } from '@/core/api/records/campaign'
import { readAgain } from '@/core/cache/readAgain'
import { useChanges } from '@/core/forms/useChanges'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { space, type } from '@/core/ui/theme'

import { ownerCampaignsQuery } from '../queries'
import { entryPath, percentsOf, usualPercent, type CampaignPlace } from './entry'

const CAPS: readonly (number | null)[] = [null, 5, 10, 20, 50]

type Terms = { percent: number; cap: number | null }

const termsOf = ({ percent, maxBookings }: NonNullable<CampaignPlace['entry']>): Terms => ({
  percent,
  cap: maxBookings ?? null,
})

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
  const client = useQueryClient()
  const { changes, change: choose } = useChanges<Terms>()
  const shown = {
    ...(entry ? termsOf(entry) : { percent: usualPercent(campaign), cap: null }),
    ...changes,
  }
  const { percent, cap } = shown

  /** Those on the screen may be older than the last change of them. */
  const readTerms = async () => {
    const campaigns = await readAgain(client, ownerCampaignsQuery)
    const now = campaigns
      .find(({ id }) => id === campaign.id)
      ?.listings.find(({ id }) => id === listing.id)?.entry
    return now ? { ...termsOf(now), ...changes } : shown
  }
  const save = () =>
    change(async () => {
      const wanted = entry ? await readTerms() : shown
      await api('PUT', entryPath(campaign, listing), {
        percent: wanted.percent,
        max_bookings: wanted.cap,
      })
    }, onClose)

  return (
    <View style={styles.editor}>
      <Caption>YOUR DISCOUNT</Caption>
      <Choices
        values={percentsOf(campaign)}
        labelOf={(value) => `${value}%`}
        selected={percent}
        onPick={(value) => choose({ percent: value })}
      />
      <Caption>HOW MANY BOOKINGS AT THIS PRICE</Caption>
      <Choices
        values={CAPS}
        labelOf={(value) => (value === null ? 'No limit' : String(value))}
        selected={cap}
        onPick={(value) => choose({ cap: value })}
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
