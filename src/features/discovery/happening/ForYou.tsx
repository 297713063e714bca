/*
 * Fetches recommendations for the person's rough position and interests, and draws them as a
 * sideways row of cards. The query waits until `me` is there; during the first load, blank cards
 * hold the room of the row. Pressing a card is tracked and then leads to a listing or an
 * adventure, as the pick's kind says. The link in the head and the nudge both lead to the choice
 * of interests, which is part of the query key, so a changed choice brings a new request.
 */
import { keepPreviousData, queryOptions, useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { track } from '@/core/analytics'
import { api, at } from '@/core/api/client'
import type { Recommendation, RecommendationFeed } from '@/core/api/records/happening'
import type { Position } from '@/core/device/location'
import { formatDate, formatTime } from '@/core/format/dates'
import { formatDistance } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { useAuth } from '@/core/session/AuthProvider'
import { cardText } from '@/core/ui/cardText'
import { Heading } from '@/core/ui/Heading'
import { HeadRow } from '@/core/ui/HeadRow'
import { Nudge } from '@/core/ui/Nudge'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { colors, emoji, radius, space, type } from '@/core/ui/theme'
import { SaveHeart } from '@/entities/listing/SaveHeart'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { formatKes } from '@/rules'

/**
 * Two decimals are about 1.1 km of latitude, so small movements reuse the cached answer: -1.2921
 * and -1.2949 both become "-1.29". An unknown position takes the empty string. The interests are
 * only in the key and are not sent along: they are there to make a changed choice ask again.
 */
const picksQuery = (here: Position | null, interests: readonly string[]) =>
  queryOptions({
    queryKey: [
      'recommendations',
      here?.lat.toFixed(2) ?? '',
      here?.lng.toFixed(2) ?? '',
      interests.join(),
    ],
    // Sends the position unrounded, so a cached answer belongs to whichever point within the
    // rounded key was asked about first.
    queryFn: () =>
      api<RecommendationFeed>('GET', at`/recommendations${{ lat: here?.lat, lng: here?.lng }}`),
  })

const chooseInterests = () => router.push('/interests')

/** What might suit the person, with the reason for each; nothing where none could be had. */
export function ForYou({ here }: { here: Position | null }) {
  const { me } = useAuth()
  const interests = me?.interests ?? []
  // With a placeholder the query counts as having data, so `isLoading` stays false when the
  // position or the interests change: the old cards remain, and the blank ones show only while
  // there is nothing older to keep.
  const { data, isLoading } = useQuery({
    ...picksQuery(here, interests),
    enabled: me !== null,
    // The last ones stay until the phone has found out where it is.
    placeholderData: keepPreviousData,
  })
  // A first request that failed leaves neither data nor loading, so the whole strip goes away
  // instead of showing an error. A feed that came back empty still counts as data and gets its own
  // line of text below.
  if (!me || !(data || isLoading)) return null
  return (
    <View style={styles.strip}>
      <View style={styles.inset}>
        <HeadRow
          link={interests.length > 0 ? 'Edit interests' : 'Choose interests'}
          onPress={chooseInterests}
        >
          <Heading>✨ For you</Heading>
        </HeadRow>
      </View>
      {interests.length === 0 ? (
        <View style={styles.inset}>
          <Nudge
            icon="🎯"
            title={data?.personal ? 'Make these even better' : 'Tell us what you’re into'}
            text="Football, yoga, hikes, concerts… pick a few for picks that fit."
            onPress={chooseInterests}
          />
        </View>
      ) : null}
      {!data ? (
        <PicksToCome />
      ) : data.items.length > 0 ? (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.row}
        >
          {data.items.map((pick) => (
            <PickCard key={`${pick.kind}-${pick.id}`} pick={pick} />
          ))}
        </ScrollView>
      ) : (
        <Text style={styles.nothing}>
          Nothing matching nearby yet — try more interests, or look further in the filters.
        </Text>
      )}
    </View>
  )
}

/** Keeps the room of the first picks, or they would push away what is being pressed below them. */
const PicksToCome = () => (
  <View style={[styles.row, styles.toCome]}>
    {[1, 2].map((card) => (
      <View key={card} style={styles.card}>
        <View style={styles.photo} />
        <View aria-hidden style={styles.texts}>
          <Text style={styles.reason}> </Text>
          <Text style={cardText.rowTitle}> </Text>
          <Text style={cardText.small}> </Text>
          <Text style={cardText.rowPrice}> </Text>
        </View>
      </View>
    ))}
  </View>
)

function open({ kind, id }: Recommendation) {
  track('recommendation_opened', { kind })
  // Any kind other than "listing" opens as an adventure, so a new kind of recommendation needs its
  // own branch here.
  if (kind === 'listing') router.push({ pathname: '/listing/[id]', params: { id } })
  else router.push({ pathname: '/adventure/[id]', params: { id } })
}

/**
 * The heart stands beside the pressable part and not within it, so that saving a pick is a press
 * of its own and doesn't open the page.
 */
function PickCard({ pick }: { pick: Recommendation }) {
  const { label } = useRenterPrice()
  const isPlace = pick.kind === 'listing'
  // Testing `kind` lets TypeScript tell the two shapes of a pick apart, here and for the price. A
  // fact that is missing leaves an empty value in its slot for `joined` to deal with; a rating of
  // 4.66 reads "★ 4.7".
  const facts = isPlace
    ? [
        pick.categoryLabel,
        pick.distanceM ? formatDistance(pick.distanceM) : null,
        pick.rating ? `★ ${pick.rating.toFixed(1)}` : null,
      ]
    : [pick.typeLabel, pick.nextAt && `${formatDate(pick.nextAt)} ${formatTime(pick.nextAt)}`]
  // A place gets its price from the renter's label; for the rest, an amount that is zero or absent
  // reads "Free".
  const price = isPlace ? label(pick) : pick.priceCents ? formatKes(pick.priceCents) : 'Free'
  return (
    <View style={styles.card}>
      <Pressable
        role="button"
        aria-label={`${pick.title}. ${pick.reason}`}
        onPress={() => open(pick)}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <View style={styles.photo}>
          {pick.photo ? (
            <Picture path={pick.photo} style={StyleSheet.absoluteFill} />
          ) : (
            <Text style={styles.icon}>✨</Text>
          )}
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.reason}>
            {pick.reason}
          </Text>
          <Text numberOfLines={1} style={cardText.rowTitle}>
            {pick.title}
          </Text>
          <Text numberOfLines={1} style={cardText.small}>
            {joined(...facts)}
          </Text>
          <Text numberOfLines={1} style={cardText.rowPrice}>
            {price}
          </Text>
        </View>
      </Pressable>
      <SaveHeart
        kind={isPlace ? 'listing' : 'adventure'}
        id={pick.id}
        size={22}
        onLight={!pick.photo}
      />
    </View>
  )
}

/**
 * The blank cards share `card`, `photo` and the text styles with the real ones, so a change of
 * size here moves both together. At 200 wide, the 4:3 photo is 150 high before any picture has
 * loaded.
 */
const styles = StyleSheet.create({
  strip: { gap: space.sm },
  inset: { marginHorizontal: space.lg },
  row: { gap: space.md, paddingHorizontal: space.lg },
  toCome: { flexDirection: 'row', overflow: 'hidden' },
  nothing: { ...type.bodyS, paddingHorizontal: space.lg },
  card: { width: 200 },
  pressed: { opacity: 0.85 },
  photo: {
    aspectRatio: 4 / 3,
    borderRadius: radius.md,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.forestTint,
  },
  icon: emoji(30),
  texts: { paddingTop: space.xs, gap: 1 },
  reason: { ...type.tiny, color: colors.good },
})
