import type { ReactNode, Ref } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import { colors, space, type } from '@/core/ui/theme'
import { useOnceDrawn } from '@/core/ui/useOnceDrawn'

import { HeldHere } from './HeldHere'
import { ListingHeaderPhotos } from './ListingHeaderPhotos'
import { ListingHeaderText } from './ListingHeaderText'
import { ListingReviewsSummary } from './ListingReviewsSummary'
import { OfferCard } from './OfferCard'

type ListingPageProps = {
  listing: Listing
  /** It is the person's own place. */
  mine: boolean
  /** How to get into the place. */
  children: ReactNode
  /** Stays in sight below it all. */
  foot?: ReactNode
  scroll?: Ref<ScrollView>
}

/** What the page of every place has in common. */
export function ListingPage({ listing, mine, children, foot, scroll }: ListingPageProps) {
  // The rest lies below the screen's edge.
  const restIsDue = useOnceDrawn()
  return (
    <View style={styles.screen}>
      <ScrollView
        ref={scroll}
        contentContainerStyle={styles.page}
        keyboardShouldPersistTaps="handled"
      >
        <View style={styles.photos}>
          <ListingHeaderPhotos l={listing} />
        </View>
        <ListingHeaderText l={listing} />
        {restIsDue ? (
          <Rest listing={listing} mine={mine}>
            {children}
          </Rest>
        ) : null}
      </ScrollView>
      {mine || listing.status === 'active' ? null : (
        <Text style={styles.closed}>This place isn’t taking bookings right now.</Text>
      )}
      {restIsDue && !mine ? <HeldHere listingId={listing.id} /> : null}
      {foot}
    </View>
  )
}

// By itself, so that a tap in the middle draws nothing around it anew.
const Rest = ({ listing, mine, children }: ListingPageProps) => (
  <>
    {!mine && listing.offers.length > 0 ? <OfferCard offers={listing.offers} /> : null}
    {children}
    {/* Last: they come when they come, and must not push away what is being pressed. */}
    <ListingReviewsSummary l={listing} />
  </>
)

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { gap: space.xl, paddingHorizontal: space.lg, paddingBottom: space.xxxl },
  photos: { marginHorizontal: -space.lg },
  // Beside the grey button, which would keep people wondering.
  closed: {
    ...type.bodyS,
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
    color: colors.amber,
    backgroundColor: colors.amberTint,
  },
})
