/*
 * Shows the feed as one flat list in which a heading row comes before the items of its day. The
 * heading of the day being scrolled through is drawn a second time over the list, placed by
 * usePinnedDay, which also supplies the list props it needs to follow the scrolling. The header
 * sums up what is being looked for and offers ways to widen it; those go back through onChange and
 * lead to a new feed. Loading, failure and an empty reply share the place where the rows would be.
 */
import type { UseQueryResult } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { FreeSlot, HappeningFeed } from '@/core/api/records/happening'
import type { Position } from '@/core/device/location'
import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { List } from '@/core/ui/List'
import { LoadFailed } from '@/core/ui/LoadState'
import { Pressable } from '@/core/ui/Pressable'
import { colors, space, type } from '@/core/ui/theme'
import { useToday } from '@/core/ui/useNow'
import { HostNudge } from '@/entities/activity/HostNudge'
import type { DateText } from '@/rules'

import type { HappeningChoice } from './choice'
import { daySubtitle, dayTitle, rowsByDay, type HappeningRow } from './days'
import { ForYou } from './ForYou'
import { FreeTonight } from './FreeTonight'
import { GoingRow } from './GoingRow'
import { HappeningCard } from './HappeningCard'
import { isKnown } from './looks'
import { Skeleton } from './Skeleton'
import { usePinnedDay } from './usePinnedDay'
import { countFor, countWords, placePart, windowLabel } from './words'

/**
 * The header takes these same props.
 */
type HappeningListProps = {
  feed: UseQueryResult<HappeningFeed>
  /**
   * Already without those that have begun, and empty when the chosen kind has no slots.
   */
  slots: FreeSlot[]
  choice: HappeningChoice
  /**
   * Takes just the fields that change; the rest of the choice stays.
   */
  onChange: (changes: Partial<HappeningChoice>) => void
  here: Position | null
  onOpenFilters: () => void
}

/** What is on, day by day. A day's heading stays in sight as long as the day does. */
export function HappeningList(list: HappeningListProps) {
  // Kept whole, because it is handed on to the header. The header goes in as an element: a
  // function written there would be a new component type at each render, and everything in it
  // would be mounted anew.
  const { feed, choice, onChange } = list
  const today = useToday()
  // Two items on the 13th and one on the 14th make five rows: day, item, item, day, item. A day
  // therefore never stands without an item below it.
  const rows = rowsByDay((feed.data?.items ?? []).filter(isKnown))
  // The top is 0 while the heading rests at the edge and goes below 0 as the next day pushes it
  // up. The page hides its overflow, so the part pushed out is cut off.
  const { pinned, top, inList } = usePinnedDay(rows)
  return (
    <View style={styles.page}>
      <List
        {...inList}
        data={rows}
        keyExtractor={({ id }) => id}
        getItemType={({ type }) => type}
        renderItem={({ item }) => <Row row={item} kind={choice.kind} today={today} />}
        onRefresh={feed.refetch}
        ListHeaderComponent={<Header {...list} />}
        ListEmptyComponent={
          feed.data ? (
            <NothingOn days={choice.days} onLater={() => onChange({ days: 30 })} />
          ) : feed.error ? (
            <LoadFailed error={feed.error} onRetry={feed.refetch} />
          ) : (
            <Skeleton />
          )
        }
        contentContainerStyle={styles.list}
      />
      {pinned?.type === 'day' ? (
        <View aria-hidden style={[styles.pinned, { top }]}>
          <Row row={pinned} kind={choice.kind} today={today} />
        </View>
      ) : null}
    </View>
  )
}

/**
 * The kind serves the wording of a day's count, such as games or events.
 */
type RowProps = { row: HappeningRow; kind: HappeningChoice['kind']; today: DateText }

function Row({ row, kind, today }: RowProps) {
  if (row.type === 'item') {
    return (
      <View style={styles.item}>
        <HappeningCard i={row.item} today={today} />
      </View>
    )
  }
  // The same row serves in the list and as the pinned copy. Its white background is needed for the
  // latter, or the cards passing beneath would show through.
  return (
    <View style={styles.day}>
      <Heading>
        {dayTitle(row.day, today)}
        <Text style={type.caption}>{`  ${daySubtitle(row.day, today) ?? ''}`}</Text>
      </Heading>
      <Text style={type.caption}>{countWords(row.count, kind)}</Text>
    </View>
  )
}

/**
 * An error beside data means that a later fetch failed: the rows stay and the error is told here.
 * An error without data is left to the list's empty place, where it can be tried again.
 */
function Header({ feed, slots, choice, onChange, here, onOpenFilters }: HappeningListProps) {
  const { data, error } = feed
  // Without a position the distance means nothing, so only the window of days is named.
  const scope = `${windowLabel(choice)}${here ? placePart(choice) : ''}`
  // Stays 0 without a position or when the radius is 0, which is anywhere, so the button appears
  // only if widening would bring something. Pressing it sets the radius to 0, and with that the
  // button goes.
  const farther = here && choice.radius !== 0 ? (countFor(data?.farther, choice.kind) ?? 0) : 0
  // Undefined until there is data. A count of zero still becomes words and isn't taken for
  // missing.
  const count = data && countWords(countFor(data.counts, choice.kind) ?? 0, choice.kind)
  // Null, when loading failed, is filtered out of the line, while the empty string at the end
  // stays in to put a separator before "Change". So the line reads count, scope, Change, or after
  // a failure scope, Change.
  const found = count ?? (error ? null : 'Looking…')
  return (
    <View style={styles.header}>
      <Pressable
        role="button"
        aria-label={`Showing ${scope}. Change`}
        onPress={onOpenFilters}
        style={styles.summary}
      >
        <Text style={type.bodyS}>
          {[found, scope, ''].filter((part) => part !== null).join(' · ')}
          <Text style={type.link}>Change</Text>
        </Text>
      </Pressable>
      <GoingRow />
      {here ? null : (
        <Text style={styles.hint}>Turn on location to see what’s closest to you.</Text>
      )}
      {farther > 0 ? (
        <Button
          variant="secondary"
          title={`+ ${countWords(farther, choice.kind)} farther than ${choice.radius} km — show ${farther === 1 ? 'it' : 'them'}`}
          onPress={() => onChange({ radius: 0 })}
          style={styles.inset}
        />
      ) : null}
      {error && data ? (
        <View style={styles.inset}>
          <ErrorText>{errorMessage(error)}</ErrorText>
        </View>
      ) : null}
      {choice.kind === 'all' ? <ForYou here={here} /> : null}
      {slots.length > 0 ? <FreeTonight slots={slots} /> : null}
      {choice.kind === 'class' ? (
        <View style={styles.inset}>
          <HostNudge kind="class" />
        </View>
      ) : null}
    </View>
  )
}

/**
 * 30 days is the widest window on offer. Below that the main button widens the window and hosting
 * comes second; at 30 there is nothing wider, so hosting becomes the main button. Kind and radius
 * are left as they are.
 */
const NothingOn = ({ days, onLater }: { days: number; onLater: () => void }) => (
  <Empty
    title="Nothing on yet"
    body={
      days < 30
        ? 'Nothing in this window. Look further ahead, or start something yourself.'
        : 'Be the first: host an adventure, event or class, post a game that needs players, or start a league.'
    }
    action={
      <View style={styles.buttons}>
        {days < 30 ? <Button title="Show the next 30 days" onPress={onLater} /> : null}
        <Button
          title="Host something"
          variant={days < 30 ? 'secondary' : 'primary'}
          onPress={() => router.push('/adventure/new')}
        />
      </View>
    }
  />
)

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  // A finger on it scrolls the list.
  pinned: { position: 'absolute', left: 0, right: 0, pointerEvents: 'none' },
  list: { paddingBottom: space.xxxl },
  header: { gap: space.md, paddingBottom: space.sm },
  summary: { minHeight: 44, justifyContent: 'center', paddingHorizontal: space.lg },
  hint: { ...type.bodyS, paddingHorizontal: space.lg },
  inset: { marginHorizontal: space.lg },
  day: {
    flexDirection: 'row',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
    backgroundColor: colors.white,
  },
  item: { paddingHorizontal: space.lg, paddingBottom: space.md },
  buttons: { gap: space.sm, marginHorizontal: space.lg },
})
