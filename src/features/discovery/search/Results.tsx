import { router } from 'expo-router'
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { SearchResults } from '@/core/api/records/search'
import { whenText } from '@/core/format/dates'
import { countOf, formatDistance } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { categoryKey } from '@/core/format/prices'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { cardText } from '@/core/ui/cardText'
import { Heading } from '@/core/ui/Heading'
import { Picture } from '@/core/ui/Picture'
import { Prose } from '@/core/ui/Prose'
import { category, emoji, radius, space, type } from '@/core/ui/theme'
import { ADVENTURE_TINT, typeIcon } from '@/entities/activity/looks'
import { priceText } from '@/entities/activity/tileText'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { openTeam } from '@/entities/team/openTeam'
import { sportIcon } from '@/entities/team/sports'
import { CATEGORY_LABEL } from '@/rules'

type Activity = NonNullable<SearchResults['adventures']>[number]
type Listing = SearchResults['listings'][number]
type Team = SearchResults['teams'][number]

export const countIn = ({ adventures, listings, teams }: SearchResults) =>
  (adventures?.length ?? 0) + listings.length + teams.length

type ResultsProps = {
  found: SearchResults
  /** What was searched for. */
  text: string
  /** Somebody was found by their handle. */
  hasPeople: boolean
  /** Searches all categories, where only one was searched. */
  onWiden?: () => void
  /** Before a result opens. */
  onOpen: () => void
}

export function Results({ found, text, hasPeople, onWiden, onOpen }: ResultsProps) {
  const { listings, teams } = found
  const adventures = found.adventures ?? []
  if (countIn(found) === 0) {
    return hasPeople ? null : (
      <View style={styles.none}>
        <Heading>No results for “{text}”</Heading>
        <Text style={type.bodyS}>
          Try: pitches, cars, parking, workspaces, venues, hikes, camping
        </Text>
        {onWiden ? (
          <Button variant="secondary" title="Search all categories" onPress={onWiden} />
        ) : null}
      </View>
    )
  }
  const opening = (open: () => void) => () => {
    onOpen()
    open()
  }
  return (
    <>
      <Group title="Adventures" count={adventures.length}>
        {adventures.map((activity) => (
          <ActivityCard
            key={activity.id}
            activity={activity}
            onPress={opening(() =>
              router.push({ pathname: '/adventure/[id]', params: { id: activity.id } }),
            )}
          />
        ))}
      </Group>
      <Group title="Listings" count={listings.length}>
        {listings.map((listing) => (
          <ListingCard
            key={listing.id}
            listing={listing}
            onPress={opening(() =>
              router.push({ pathname: '/listing/[id]', params: { id: listing.id } }),
            )}
          />
        ))}
      </Group>
      <Group title="Teams" count={teams.length}>
        {teams.map((team) => (
          <TeamCard key={team.id} team={team} onPress={opening(() => openTeam(team.id))} />
        ))}
      </Group>
    </>
  )
}

type GroupProps = { title: string; count: number; children: ReactNode }

const Group = ({ title, count, children }: GroupProps) =>
  count > 0 ? (
    <View style={styles.group}>
      <Heading>
        {title} ({count})
      </Heading>
      {children}
    </View>
  ) : null

const roomOf = (spots: Activity['spotsLeft']) =>
  spots != null && (spots <= 0 ? 'full — waitlist' : `${countOf(spots, 'spot')} left`)

function ActivityCard({ activity, onPress }: { activity: Activity; onPress: () => void }) {
  const { title, thumb, typeLabel, distanceM, meetingPoint, priceCents, nextStartAt } = activity
  return (
    <Card onPress={onPress}>
      <View style={styles.activity}>
        <View style={styles.thumb}>
          {thumb ? (
            <Picture path={thumb} style={StyleSheet.absoluteFill} />
          ) : (
            <Text style={emoji(28)}>{typeIcon(activity.type)}</Text>
          )}
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={cardText.title}>
            {title}
          </Text>
          <Text numberOfLines={1} style={cardText.meta}>
            {joined(
              typeLabel,
              distanceM == null ? meetingPoint : formatDistance(distanceM),
              priceText(priceCents),
            )}
          </Text>
          {nextStartAt ? (
            <Prose style={cardText.small}>
              Next: {joined(whenText(nextStartAt), roomOf(activity.spotsLeft))}
            </Prose>
          ) : null}
        </View>
      </View>
    </Card>
  )
}

function ListingCard({ listing, onPress }: { listing: Listing; onPress: () => void }) {
  const price = useRenterPrice().label(listing)
  const { title, category: kind, distanceM, area } = listing
  return (
    <Card onPress={onPress}>
      <Text numberOfLines={1} style={cardText.title}>
        {title}
      </Text>
      <Prose style={cardText.meta}>
        {joined(
          `${category[categoryKey(kind)].icon} ${CATEGORY_LABEL[kind] ?? kind}`,
          distanceM == null ? area : formatDistance(distanceM),
          price && `${price} incl. fees`,
        )}
      </Prose>
    </Card>
  )
}

const TeamCard = ({ team, onPress }: { team: Team; onPress: () => void }) => (
  <Card onPress={onPress}>
    <Text numberOfLines={1} style={cardText.title}>
      {sportIcon(team.sport)} {team.name}
    </Text>
    <Prose style={cardText.meta}>{joined(`@${team.handle}`, team.format, team.homeArea)}</Prose>
  </Card>
)

const styles = StyleSheet.create({
  none: { gap: space.sm },
  group: { gap: space.sm },
  activity: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  thumb: {
    width: 56,
    height: 56,
    borderRadius: radius.md,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ADVENTURE_TINT,
  },
  texts: { flex: 1 },
})
