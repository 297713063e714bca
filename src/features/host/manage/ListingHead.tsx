import { StyleSheet, View } from 'react-native'

import type { OwnListing } from '@/core/api/records/listing'
import { joined } from '@/core/format/lines'
import { priceLabel } from '@/core/format/prices'
import { Badge } from '@/core/ui/Badge'
import { Heading } from '@/core/ui/Heading'
import { Picture } from '@/core/ui/Picture'
import { Prose } from '@/core/ui/Prose'
import { radius, space, type } from '@/core/ui/theme'
import { CATEGORY_LABEL } from '@/rules'

import { listingStatus } from '../listingStatus'

type ListingHeadProps = {
  listing: Omit<OwnListing, '_count' | 'reviewReasons' | 'reviewNotes' | 'stats'>
}

/** What a host knows a place by, and how it stands with ZUVO. */
export function ListingHead({ listing }: ListingHeadProps) {
  const { title, category, status, images } = listing
  const look = listingStatus(status)
  return (
    <View style={styles.head}>
      <Picture path={images[0]?.cloudinaryVersions.thumb} style={styles.cover} />
      <View style={styles.words}>
        <Heading size="h2">{title}</Heading>
        <Prose style={type.bodyS}>
          {joined(CATEGORY_LABEL[category] ?? category, priceLabel(listing))}
        </Prose>
        <Badge look={look}>{`${look.icon} ${look.label}`}</Badge>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', gap: space.md },
  cover: { width: 64, height: 64, borderRadius: radius.md },
  words: { flex: 1, gap: space.xs },
})
