import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'

import type { PostListing } from '@/core/api/records/post'
import { joined, withWholeAmounts } from '@/core/format/lines'
import { listingQuery } from '@/entities/listing/queries'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'

import { AttachmentFrame } from './AttachmentFrame'

const GONE = 'No longer available'

/** A place in a post, as it stands now, at the price that its tile shows. */
export function ListingAttachment({ l }: { l: PostListing }) {
  const client = useQueryClient()
  const price = useRenterPrice().label(l)
  const { id, title, subtitle, photo, available, rating, reviewCount } = l
  return (
    <AttachmentFrame
      title={title}
      subtitle={subtitle}
      photo={photo}
      icon="📍"
      faded={!available}
      facts={
        available
          ? joined(
              withWholeAmounts(price),
              rating ? `★\u00a0${rating.toFixed(1)}\u00a0(${reviewCount})` : null,
            )
          : GONE
      }
      cta={available ? { text: 'Book', on: true } : { text: 'View', on: false }}
      label={[title, subtitle, available ? 'Book' : GONE].filter(Boolean).join('. ')}
      onPress={() => router.push({ pathname: '/listing/[id]', params: { id } })}
      onPressIn={() => void client.prefetchQuery(listingQuery(id))}
    />
  )
}
