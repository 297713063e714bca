/*
 * Shows a short account of a listing’s reviews: the average, a bar for each number of stars and
 * the first few reviews, with a button to the page that has them all. Everything comes from one
 * query by listing id, which brings the totals and the reviews together. The way to the full page
 * is exported, so that the rating in the page’s header can use it too.
 */
import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { Listing, Review, ReviewPage } from '@/core/api/records/listing'
import { countOf } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { Meter } from '@/core/ui/Meter'
import { colors, font, space, type } from '@/core/ui/theme'
import { reviewSummaryQuery } from '@/entities/review/queries'
import { byline, quoted, tagsText } from '@/entities/review/reviewText'
import { Stars } from '@/entities/review/Stars'

/**
 * The reviews are taken from the front in the order in which they came; nothing is sorted here.
 */
const SHOWN = 3

export const openReviews = ({ id, title, ownerId }: Listing) =>
  router.push({ pathname: '/reviews/[listingId]', params: { listingId: id, title, ownerId } })

/** What renters say of a place, in short. Nothing while it isn’t known. */
export function ListingReviewsSummary({ l }: { l: Listing }) {
  const { data } = useQuery(reviewSummaryQuery(l.id))
  // Loading and a failed first request look the same here: the section stays away, without a
  // spinner or an error.
  if (!data) return null

  const { summary, reviews } = data
  // Leaving here also means that the bars below are never drawn against a total of 0.
  if (summary.count === 0) {
    return <Text style={type.bodyS}>No reviews yet — be the first after your booking.</Text>
  }
  return (
    <View style={styles.summary}>
      <Heading>{`Reviews (${summary.count})`}</Heading>
      <View style={styles.columns}>
        <View style={styles.average}>
          <Text style={type.amount}>{summary.average.toFixed(1)}</Text>
          <Stars value={summary.average} size={13} />
          {summary.accuracy ? (
            <Text style={type.caption}>{`As described ${summary.accuracy}/5`}</Text>
          ) : null}
        </View>
        <Distribution {...summary} />
      </View>
      {reviews.slice(0, SHOWN).map((review) => (
        <Excerpt key={review.id} review={review} />
      ))}
      <Button
        variant="text"
        title={`See all ${countOf(summary.count, 'review')}`}
        onPress={() => openReviews(l)}
        style={styles.all}
      />
    </View>
  )
}

/**
 * Draws the bars from five stars down to one, each measured against the count of all reviews
 * rather than against the longest bar.
 */
function Distribution({ distribution, count }: ReviewPage['summary']) {
  return (
    <View style={styles.bars}>
      {[5, 4, 3, 2, 1].map((stars) => {
        // The list starts with one star at index 0, so five stars sit at index 4. With [0, 1, 0,
        // 2, 7] and a count of 10 the top bar is 7 of 10 and the bottom one 0 of 10. A missing
        // entry counts as 0.
        const given = distribution[stars - 1] ?? 0
        return (
          <View
            key={stars}
            accessible
            role="img"
            aria-label={`${countOf(stars, 'star')}: ${given}`}
            style={styles.bar}
          >
            <Text style={styles.digit}>{stars}</Text>
            <View style={styles.meter}>
              <Meter value={given} of={count} color={colors.star} />
            </View>
          </View>
        )
      })}
    </View>
  )
}

function Excerpt({ review }: { review: Review }) {
  // The written comment goes first and the tags only fill in for it. If neither gives any text,
  // the stars and the byline stand alone.
  const text = review.comment ? quoted(review.comment) : tagsText(review)
  return (
    <View style={styles.excerpt}>
      <Stars value={review.rating} size={13} />
      {text ? (
        <Text numberOfLines={3} style={styles.text}>
          {text}
        </Text>
      ) : null}
      <Text style={type.caption}>{`— ${byline(review)}`}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  summary: { gap: space.md },
  columns: { flexDirection: 'row', alignItems: 'center', gap: space.xl },
  average: { alignItems: 'flex-start' },
  bars: { flex: 1, gap: 5 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  digit: { ...type.caption, width: 9, textAlign: 'center' },
  meter: { flex: 1 },
  excerpt: { gap: 2 },
  text: { ...type.bodyS, color: colors.ink, fontFamily: font.body },
  all: { alignSelf: 'flex-start', paddingHorizontal: 0 },
})
