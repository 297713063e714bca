import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api } from '@/core/api/client'
import type { OwnerCampaign } from '@/core/api/records/campaign'
import { Chip } from '@/core/ui/Chip'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { TextLink } from '@/core/ui/TextLink'
import { colors, space, type } from '@/core/ui/theme'
import {
  OFFER_HONEST_PRICE_DAYS,
  PROMOTION_CANCEL_WINDOW_DAYS,
  PROMOTION_MIN_PHOTOS,
  PROMOTION_MIN_RATING,
} from '@/rules'

import { entryPath, type CampaignPlace } from './entry'
import { EntryEditor } from './EntryEditor'

type EntryRowProps = {
  campaign: OwnerCampaign
  listing: CampaignPlace
  isOpen: boolean
  onOpen: () => void
  onClose: () => void
}

/** One place in a campaign: whether it takes part, at which price, and what can be done about it. */
export function EntryRow({ campaign, listing, isOpen, onOpen, onClose }: EntryRowProps) {
  const { entry, problem, title } = listing
  // Of the editor, too: a failure is told here when another one has been opened meanwhile.
  const action = useChange('listing', listing.id)
  const status = statusOf(listing)
  const isFixed = Boolean(entry) && campaign.phase === 'live'
  const next = isFixed ? 'Live' : entry ? 'Change' : 'Join'

  const leave = async () => {
    const sure = await isSure({
      title: `Leave ${campaign.name}?`,
      message: 'The deal price stops at once. Bookings already made keep their price.',
      yes: 'Leave',
    })
    if (sure) await action.change(() => api('DELETE', entryPath(campaign, listing)))
  }

  return (
    <View style={styles.row}>
      <View style={styles.line}>
        <View style={styles.words}>
          <Text style={type.title}>{title}</Text>
          <Text style={[type.note, { color: status.color }]}>{status.text}</Text>
        </View>
        {problem || isOpen ? null : (
          <Chip
            label={next}
            aria-label={`${next}: ${title}, ${campaign.name}`}
            disabled={isFixed}
            onPress={() => {
              action.clearError()
              onOpen()
            }}
          />
        )}
      </View>
      {isOpen ? (
        <EntryEditor campaign={campaign} listing={listing} action={action} onClose={onClose} />
      ) : (
        <ErrorText>{action.error}</ErrorText>
      )}
      {entry && !isOpen ? (
        <TextLink
          danger
          title={`Leave ${campaign.name}`}
          disabled={action.busy}
          onPress={() => void leave()}
        />
      ) : null}
    </View>
  )
}

function problemText(problem: string): string {
  switch (problem) {
    case 'NEEDS_MORE_PHOTOS':
      return `Add at least ${PROMOTION_MIN_PHOTOS} photos to join.`
    case 'RATING_TOO_LOW':
      return `Campaigns are for places rated ${PROMOTION_MIN_RATING.toFixed(1)} or more.`
    case 'RECENT_OWNER_CANCELLATION':
      return `You cancelled a booking in the last ${PROMOTION_CANCEL_WINDOW_DAYS} days.`
    case 'PRICE_RAISED_RECENTLY':
      return `You raised a price here in the last ${OFFER_HONEST_PRICE_DAYS} days.`
    case 'LISTING_NOT_LIVE':
      return 'The listing must be live.'
    case 'NOT_PROMOTABLE_CATEGORY':
      return 'Not in this campaign.'
    default:
      return problem
  }
}

function statusOf({ entry, problem }: CampaignPlace): { text: string; color: string } {
  if (entry) {
    const { percent, maxBookings, used } = entry
    const taken = maxBookings == null ? '' : ` · ${used} of ${maxBookings} taken`
    return { text: `✓ In · ${percent}% off${taken}`, color: colors.good }
  }
  return problem
    ? { text: problemText(problem), color: colors.amber }
    : { text: 'Not joined', color: colors.muted }
}

const styles = StyleSheet.create({
  row: {
    gap: space.sm,
    padding: space.lg,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  words: { flex: 1 },
})
