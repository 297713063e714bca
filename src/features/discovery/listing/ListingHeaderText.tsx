/*
 * Draws the text at the top of a listing’s page: name and address, links to maps, the host’s
 * standing, the rating and the description. Each part leaves itself out when its data is missing,
 * except the name and the map link. The name block is exported by itself and asks for three fields
 * only, so it can be drawn from less than a full listing. A tap on the rating leads to the same
 * reviews page as the summary further down.
 */
import { StyleSheet, Text, View } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import { mapsLink, openLink } from '@/core/device/links'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { categoryKey } from '@/core/format/prices'
import { Chip } from '@/core/ui/Chip'
import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { category, colors, font, space, type } from '@/core/ui/theme'
import { SaveHeart } from '@/entities/listing/SaveHeart'
import { PostToWall } from '@/entities/post/PostToWall'
import { BAND_LABEL, CATEGORY_LABEL } from '@/rules'

import { openReviews } from './ListingReviewsSummary'

/** What every place says of itself, whatever it is. */
export function ListingHeaderText({ l }: { l: Listing }) {
  // The rating depends on reviewCount, not on avgRating: with reviews but no average it reads 0.0.
  // An average of 4.67 is shown as 4.7.
  return (
    <View style={styles.header}>
      <View style={styles.name}>
        <ListingName l={l} />
        {l.addressText ? <Text style={type.bodyS}>{l.addressText}</Text> : null}
      </View>

      <Whereabouts l={l} />
      <Host l={l} />
      {l.wellnessVenue?.verified ? (
        <Text style={styles.wellness}>💚 ZUVO-verified wellness venue</Text>
      ) : null}
      {l.reviewCount > 0 ? (
        <Pressable role="button" hitSlop={10} onPress={() => openReviews(l)}>
          <Prose style={styles.rating}>
            <Text style={styles.star}>★</Text>
            {` ${(l.avgRating ?? 0).toFixed(1)} · ${countOf(l.reviewCount, 'review')}`}
          </Prose>
        </Pressable>
      ) : null}
      {l.description ? <Prose style={type.body}>{l.description}</Prose> : null}
    </View>
  )
}

/** What a tile knows as well, so that it can stand here before the rest. */
export function ListingName({ l }: { l: Pick<Listing, 'id' | 'title' | 'category'> }) {
  // Colour and first label come from the wider group that categoryKey finds, the second label from
  // the category itself. Both are joined before they are put in capitals.
  const group = category[categoryKey(l.category)]
  return (
    <>
      <Text style={[styles.group, { color: group.color }]}>
        {joined(group.label, CATEGORY_LABEL[l.category]).toUpperCase()}
      </Text>
      <View style={styles.titleRow}>
        <Heading size="h1" style={styles.title}>
          {l.title}
        </Heading>
        <PostToWall kind="listing" id={l.id} title={l.title} />
        <SaveHeart kind="listing" id={l.id} plain size={28} style={styles.heart} />
      </View>
    </>
  )
}

/** Where the place is, in the apps that show the way. */
function Whereabouts({ l }: { l: Listing }) {
  // The w3w chip appears only if the listing has such an address, and prefers the link that came
  // with it. A link built here needs the address encoded. The coordinates go through Number()
  // because mapsLink is given numbers.
  const { w3w, locationApprox } = l
  // Without an app or a page that opens it, a link does nothing.
  const open = (link: string) => void openLink(link).catch(() => {})
  return (
    <>
      <View style={styles.chips}>
        {w3w ? (
          <Chip
            label={`///${w3w.address}`}
            onPress={() => open(w3w.mapUrl ?? `https://w3w.co/${encodeURIComponent(w3w.address)}`)}
          />
        ) : null}
        <Chip
          label={locationApprox ? '📍 Area on the map' : '📍 Google Maps'}
          onPress={() => open(mapsLink({ lat: Number(l.latitude), lng: Number(l.longitude) }))}
        />
      </View>
      {locationApprox ? (
        <Text style={type.caption}>
          Approximate area — the exact address is shared once your stay is paid.
        </Text>
      ) : null}
    </>
  )
}

function Host({ l: { owner } }: { l: Listing }) {
  // Covers both a missing owner and an owner without a name: “Hosted by” with nothing after it
  // would make no sense.
  if (!owner?.fullName) return null
  const { fullName, ownerBand, ownerScore, completions } = owner
  // A band decides which form is used. With one, its label is followed by the score, and a band
  // without a label shows its raw key; the check is for null, so a score of 0 still appears.
  // Without a band the score is ignored: an owner with 3 completions reads as a new owner with 3
  // bookings, one with none just as a new owner.
  const standing = ownerBand
    ? ` · ⭐ ${BAND_LABEL[ownerBand] ?? ownerBand}${ownerScore == null ? '' : ` ${ownerScore}`}`
    : ` · New owner${completions > 0 ? ` · ${countOf(completions, 'booking')}` : ''}`
  return (
    <Text style={type.bodyS}>
      Hosted by <Text style={styles.host}>{fullName}</Text>
      {standing}
    </Text>
  )
}

const styles = StyleSheet.create({
  header: { gap: space.md },
  name: { gap: space.xs },
  group: type.capitals,
  titleRow: { flexDirection: 'row', alignItems: 'flex-start', gap: space.md },
  title: { flex: 1 },
  heart: { marginTop: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  host: { fontFamily: font.semibold, color: colors.ink },
  wellness: { ...type.bodyS, fontFamily: font.semibold, color: colors.good },
  rating: { ...type.label, fontFamily: font.semibold },
  star: { color: colors.star },
})
