import { useQuery } from '@tanstack/react-query'
import { useState, type Dispatch, type SetStateAction } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { OwnerCampaign } from '@/core/api/records/campaign'
import { percentOf } from '@/core/format/figures'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Card } from '@/core/ui/Card'
import { Empty } from '@/core/ui/Empty'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { QueryList } from '@/core/ui/QueryList'
import { colors, font, space, type } from '@/core/ui/theme'
import { campaignWhen } from '@/entities/campaign/campaignWhen'

import { ownerCampaignsQuery } from '../queries'
import { EntryRow } from './EntryRow'

/** Sales that ZUVO runs, and the owner's places in them. */
export function Campaigns() {
  const campaigns = useQuery(ownerCampaignsQuery)
  useReloadOnFocus(campaigns)
  /** The one place whose terms are being chosen. */
  const [open, setOpen] = useState<string | null>(null)
  return (
    <View style={styles.page}>
      <QueryList
        query={campaigns}
        data={campaigns.data}
        extraData={open}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <CampaignCard campaign={item} open={open} onOpen={setOpen} />}
        contentContainerStyle={styles.list}
        empty={
          <Empty
            title="No campaigns open right now"
            body="When ZUVO runs one (Black Friday, the festive season…), you can join your listings here with your best price."
          />
        }
      />
    </View>
  )
}

type CampaignCardProps = {
  campaign: OwnerCampaign
  open: string | null
  onOpen: Dispatch<SetStateAction<string | null>>
}

function CampaignCard({ campaign, open, onOpen }: CampaignCardProps) {
  const { id, name, colors: look, minPercent, maxPercent, feeCutBps, listings } = campaign
  const cut = feeCutBps
    ? ` ZUVO also cuts its own fee by ${percentOf(feeCutBps)} on these bookings, so they cost renters less.`
    : ''
  return (
    <Card style={styles.card}>
      <View style={[styles.head, { backgroundColor: look.bg }]}>
        <Prose style={[type.tag, { color: look.accent }]}>
          {campaignWhen(campaign).toUpperCase()}
        </Prose>
        <Heading size="h1" style={{ color: look.fg }}>
          {name}
        </Heading>
        <Prose style={[type.bodyS, { color: look.fg }]}>
          {`Offer ${minPercent}–${maxPercent}% off.${cut}`}
        </Prose>
      </View>
      {listings.length === 0 ? (
        <Text style={[type.bodyS, styles.none]}>
          None of your live listings is in this campaign’s categories.
        </Text>
      ) : null}
      {listings.map((listing) => {
        const row = `${id} ${listing.id}`
        return (
          <EntryRow
            key={listing.id}
            campaign={campaign}
            listing={listing}
            isOpen={open === row}
            onOpen={() => onOpen(row)}
            // A slow answer leaves alone what has been opened since.
            onClose={() => onOpen((now) => (now === row ? null : now))}
          />
        )
      })}
    </Card>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  list: { padding: space.lg },
  card: { marginBottom: space.lg, padding: 0, overflow: 'hidden' },
  head: { gap: space.xs, padding: space.lg },
  none: { padding: space.lg, fontFamily: font.medium },
})
