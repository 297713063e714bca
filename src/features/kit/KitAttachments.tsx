import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'

import type { PostAdventure, PostListing } from '@/core/api/records/post'
import { eatSlot } from '@/core/format/dates'
import { Button } from '@/core/ui/Button'
import { AdventureAttachment } from '@/entities/post/AdventureAttachment'
import { AttachmentChip } from '@/entities/post/AttachmentChip'
import { ListingAttachment } from '@/entities/post/ListingAttachment'

import { samplePhotosQuery } from './samplePhotos'

const CLASS: PostAdventure = {
  id: 'class',
  kind: 'class',
  title: 'Sunrise yoga at the arboretum, for everybody who can get up that early',
  subtitle: 'Yoga · Kilimani',
  state: 'open',
  nextAt: eatSlot(2, 6).toISOString(),
  spotsLeft: 1,
  priceCents: 150_000,
}

const PLACE: PostListing = {
  id: 'pitch',
  title: 'Riverside five-a-side',
  subtitle: 'Pitch · Westlands',
  available: true,
  rating: 4.6,
  reviewCount: 112,
  category: 'sports_pitch',
  price_per_hour: 260_000,
  price_per_day: 1_500_000,
}

export function KitAttachments() {
  const { data: photos = [] } = useQuery(samplePhotosQuery)
  const [isAttached, setAttached] = useState(true)
  const photo = photos[0]?.cloudinaryVersions.card
  return (
    <>
      <AdventureAttachment a={{ ...CLASS, photo }} />
      <AdventureAttachment a={{ ...CLASS, kind: 'event', state: 'sold_out', priceCents: 0 }} />
      <AdventureAttachment a={{ ...CLASS, kind: 'adventure', state: 'ended', nextAt: null }} />
      <ListingAttachment l={{ ...PLACE, photo }} />
      <ListingAttachment l={{ ...PLACE, available: false }} />
      {isAttached ? (
        <AttachmentChip
          title={CLASS.title}
          subtitle="Shown with a Book button"
          onRemove={() => setAttached(false)}
        />
      ) : (
        <Button title="Attach it again" variant="secondary" onPress={() => setAttached(true)} />
      )}
    </>
  )
}
