import { router } from 'expo-router'
import { Text } from 'react-native'

import type { PostAdventure } from '@/core/api/records/post'
import { whenText } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { joined, unbroken } from '@/core/format/lines'
import { colors, font } from '@/core/ui/theme'
import { formatKes, type AdventureKind } from '@/rules'

import { AttachmentFrame } from './AttachmentFrame'

const ADVENTURE = { icon: '🥾', cta: 'Join' }

/** The server may know kinds that this build doesn't: they look like adventures. */
const KINDS: Readonly<Record<string, typeof ADVENTURE>> = {
  adventure: ADVENTURE,
  event: { icon: '🎟\uFE0F', cta: 'Get tickets' },
  class: { icon: '🧘', cta: 'Book' },
} satisfies Record<AdventureKind, typeof ADVENTURE>

/** More than this need no hurry. */
const FEW_SPOTS = 10

/** What there is to know about its places, and what people can do. */
function chanceOf({ kind, state, spotsLeft }: PostAdventure) {
  if (state === 'ended') return { note: 'No dates coming up', cta: { text: 'View', on: false } }
  if (state === 'sold_out') return { note: 'Sold out', cta: { text: 'Waitlist', on: false } }
  return {
    note: spotsLeft != null && spotsLeft <= FEW_SPOTS && `${countOf(spotsLeft, 'spot')} left`,
    cta: { text: (KINDS[kind] ?? ADVENTURE).cta, on: state === 'open' },
  }
}

/** An activity in a post, as it stands now. */
export function AdventureAttachment({ a }: { a: PostAdventure }) {
  const { id, title, subtitle, photo, kind, state, nextAt, priceCents = 0 } = a
  const { note, cta } = chanceOf(a)
  const when = nextAt && whenText(nextAt)
  const chance = [when, note].filter(Boolean).join(', ')
  const price = priceCents > 0 ? formatKes(priceCents) : 'Free'
  return (
    <AttachmentFrame
      title={title}
      subtitle={subtitle}
      photo={photo}
      cta={cta}
      icon={(KINDS[kind] ?? ADVENTURE).icon}
      faded={state === 'ended'}
      label={[title, chance, cta.text].filter(Boolean).join('. ')}
      onPress={() => router.push({ pathname: '/adventure/[id]', params: { id } })}
      facts={
        <>
          {joined(when && unbroken(when), unbroken(price))}
          {note ? (
            <>
              {' · '}
              <Text
                style={{
                  fontFamily: font.semibold,
                  color: state === 'open' ? colors.warning : colors.muted,
                }}
              >
                {unbroken(note)}
              </Text>
            </>
          ) : null}
        </>
      }
    />
  )
}
