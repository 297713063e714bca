import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { useEffect, useRef, useState, type ComponentProps } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'

import { track } from '@/core/analytics'
import { errorMessage } from '@/core/api/errorMessage'
import type { Adventure } from '@/core/api/records/activity'
import { serverNow } from '@/core/api/serverClock'
import { whenText } from '@/core/format/dates'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { PullToRefresh } from '@/core/ui/PullToRefresh'
import { TextLink } from '@/core/ui/TextLink'
import { space } from '@/core/ui/theme'
import { adventureQuery } from '@/entities/activity/queries'
import { shareAdventure } from '@/entities/activity/sharing'
import { rememberViewed } from '@/entities/viewed/viewed'

import { PackCard } from '../passes/PackCard'
import { PassCard } from '../passes/PassCard'
import { datesAhead } from './adventure'
import { AdventureHero } from './AdventureHero'
import { AdventureReviews } from './AdventureReviews'
import { CommunityCard } from './CommunityCard'
import { DatesCard } from './DatesCard'
import { EventFacts } from './EventFacts'
import { FirstGlance } from './FirstGlance'
import { HostPhotos } from './HostPhotos'
import { HostTools } from './HostTools'
import { CancellationCard, HostCard, PriceCard, StoryCard } from './PageCards'
import { PlaceCard } from './PlaceCard'
import { TicketTypes } from './TicketTypes'
import { CauseReview, TitleBlock } from './TitleBlock'
import { WayInBar } from './WayInBar'

const viewed = ({ kind, id, title, typeLabel, photos }: Adventure) => ({
  kind,
  id,
  title,
  label: typeLabel,
  photo: (photos.find(({ isCover }) => isCover) ?? photos[0])?.versions.card ?? null,
})

/** One adventure, event or class: for people who may join, and for its host. */
export function AdventureScreen() {
  const { id } = useLocalSearchParams<{ id: string }>()
  return <OneAdventure key={id} id={id} />
}

function OneAdventure({ id }: { id: string }) {
  const { me } = useAuth()
  const [dateId, setDateId] = useState<string | null>(null)
  const adventure = useQuery(adventureQuery(id))
  const onDate = useQuery({ ...adventureQuery(id, dateId), enabled: dateId !== null })
  // Until the chosen date is there, or when it can't be had, the page stays as it is.
  const a = (dateId && onDate.data) || adventure.data

  const kind = a?.kind
  const type = a?.type
  useEffect(() => {
    if (kind) track('adventure_viewed', { kind, type: type ?? null })
  }, [kind, type])
  useEffect(() => {
    if (me && a && !a.isHost) void rememberViewed(me.id, viewed(a))
  }, [me, a])

  const reload = () =>
    Promise.all([
      adventure.refetch({ cancelRefetch: false }),
      dateId && onDate.refetch({ cancelRefetch: false }),
    ])
  useReloadOnFocus(reload)
  const pickDate = (picked: string) => {
    // Pressed again after a failure.
    if (picked === dateId) void onDate.refetch()
    setDateId(picked)
  }

  if (!a) return <FirstGlance id={id} state={adventure} />
  const share = () => {
    const [next] = datesAhead(a, serverNow())
    void shareAdventure(a, next && whenText(next.startAt))
  }
  return (
    <>
      <Stack.Screen
        options={{
          title: a.typeLabel,
          headerRight: () => (
            <View style={styles.share}>
              <TextLink title="Share" onPress={share} />
            </View>
          ),
        }}
      />
      <Page
        a={a}
        onReload={reload}
        onPickDate={pickDate}
        comingId={dateId && onDate.isFetching && !onDate.data ? dateId : undefined}
        dateError={onDate.error ? errorMessage(onDate.error) : undefined}
      />
    </>
  )
}

type PageProps = Omit<ComponentProps<typeof TicketTypes>, 'onLayout'> & {
  onReload: () => Promise<unknown>
}

function Page({ a, onReload, ...date }: PageProps) {
  const page = useRef<ScrollView>(null)
  const ticketTypesAt = useRef(0)

  return (
    <>
      <ScrollView
        ref={page}
        contentContainerStyle={styles.page}
        keyboardShouldPersistTaps="handled"
        refreshControl={<PullToRefresh onRefresh={onReload} />}
      >
        <View style={styles.hero}>
          <AdventureHero a={a} />
        </View>
        <TitleBlock a={a} />
        <CauseReview a={a} />
        <EventFacts a={a} />
        <TicketTypes
          a={a}
          {...date}
          onLayout={({ nativeEvent }) => {
            ticketTypesAt.current = nativeEvent.layout.y
          }}
        />
        <DatesCard a={a} />
        {a.isHost ? <HostPhotos a={a} /> : null}
        <PassCard a={a} />
        <PackCard a={a} />
        <StoryCard a={a} />
        <PlaceCard a={a} />
        <HostCard a={a} />
        <CommunityCard a={a} />
        <AdventureReviews a={a} />
        <PriceCard a={a} />
        <CancellationCard a={a} />
        {a.isHost ? <HostTools a={a} /> : null}
      </ScrollView>
      <WayInBar
        a={a}
        onTicketTypes={() =>
          page.current?.scrollTo({ y: Math.max(0, ticketTypesAt.current - space.lg) })
        }
      />
    </>
  )
}

const styles = StyleSheet.create({
  share: { paddingHorizontal: space.lg },
  page: { gap: space.lg, paddingHorizontal: space.lg, paddingBottom: space.xxxl },
  hero: { marginHorizontal: -space.lg },
})
