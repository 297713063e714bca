import { Text } from 'react-native'

import type { OwnListing } from '@/core/api/records/listing'
import { countOf } from '@/core/format/figures'
import { useAuth } from '@/core/session/AuthProvider'
import { Notice } from '@/core/ui/Notice'
import { tone, type } from '@/core/ui/theme'
import { lacksId } from '@/entities/person/lacksId'
import { GROUP_RULES, groupOf } from '@/rules'

/** What a place still needs before people can book it, or why they can't. */
export function ToDo({ listing }: { listing: OwnListing }) {
  const { me } = useAuth()
  const { category, status, _count } = listing
  const { minPhotos } = GROUP_RULES[groupOf(category)]
  const missing = minPhotos - (_count?.images ?? 0)
  const warnings = [
    missing > 0 && `Add ${countOf(missing, 'more photo')} (${minPhotos} needed)`,
    status === 'pending_review' &&
      (me && lacksId(me)
        ? 'Verify your ID, so that ZUVO can approve it'
        : 'Waiting for ZUVO review — usually within a day'),
  ].filter((warning) => warning !== false)
  return (
    <>
      {status === 'rejected' ? (
        <Notice inset tone="red" caption="WHAT TO FIX" text={whatToFix(listing)} />
      ) : null}
      {warnings.length > 0 ? (
        <Notice inset tone="amber">
          {warnings.map((warning) => (
            <Text key={warning} style={[type.note, { color: tone.amber.color }]}>
              {`• ${warning}`}
            </Text>
          ))}
        </Notice>
      ) : null}
      {status === 'paused' ? (
        <Text style={type.caption}>
          Hidden from Explore and search. Existing bookings still go ahead.
        </Text>
      ) : null}
    </>
  )
}

function whatToFix({ reviewReasons = [], reviewNotes }: OwnListing): string {
  const [first, ...others] = reviewReasons
  if (!first) return reviewNotes || 'Open the listing to see what ZUVO asked you to change.'
  const more = others.length > 0 ? ` and ${others.length} more` : ''
  return `${first.title}${more} — open the listing to see exactly what to change.`
}
