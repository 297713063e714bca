import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import type { AdventureSummary } from '@/core/api/records/activity'
import { eatSlot, whenText } from '@/core/format/dates'
import { Button } from '@/core/ui/Button'
import { space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { AdventureRowTile } from '@/entities/activity/AdventureRowTile'
import { AdventureTile } from '@/entities/activity/AdventureTile'
import { TICKET_STATUS } from '@/entities/activity/looks'
import { addToCalendar, shareAdventure } from '@/entities/activity/sharing'
import {
  AdventureTypeChips,
  ClassTypeChips,
  EventCategoryChips,
} from '@/entities/activity/TypeChips'

import { samplePhotosQuery } from './samplePhotos'

const HIKE: AdventureSummary = {
  id: 'hike',
  kind: 'adventure',
  type: 'hike',
  typeLabel: 'Hike',
  title: 'Mount Longonot crater walk',
  difficulty: 'hard',
  recurrence: 'weekly',
  attendance: 'in_person',
  ticketing: true,
  tiered: false,
  contributionsOpen: false,
  priceCents: 150_000,
  passPriceCents: 400_000,
  packPriceCents: null,
  rating: 4.7,
  reviewCount: 38,
  cover: null,
  meetingPoint: 'Longonot gate',
  durationMins: 420,
  distanceKm: 13,
  elevationM: 630,
  distance_m: 62_300,
  latitude: -0.9144,
  longitude: 36.4583,
  next: { startAt: eatSlot(2, 6).toISOString(), spotsLeft: 3 },
}

const OTHERS: Partial<AdventureSummary>[] = [
  {
    id: 'class',
    kind: 'class',
    type: 'yoga',
    typeLabel: 'Yoga',
    title: 'Sunrise yoga at the arboretum, for everybody who can get up that early',
    difficulty: 'moderate',
    priceCents: 0,
    distanceKm: null,
    elevationM: null,
    distance_m: 850,
    rating: null,
    next: { startAt: eatSlot(1, 6).toISOString(), spotsLeft: 0 },
  },
  {
    id: 'event',
    kind: 'event',
    type: 'concert',
    typeLabel: 'Concert',
    title: 'Benga night',
    recurrence: 'none',
    attendance: 'hybrid',
    tiered: true,
    contributionsOpen: true,
    priceCents: 50_000,
    passPriceCents: null,
    distanceKm: null,
    elevationM: null,
    distance_m: null,
    next: { startAt: eatSlot(5, 19).toISOString(), spotsLeft: 20 },
  },
  {
    id: 'cause',
    kind: 'event',
    type: 'fundraiser',
    typeLabel: 'Fundraiser',
    title: 'A roof for Kibera Girls Soccer',
    recurrence: 'none',
    attendance: 'online',
    ticketing: false,
    contributionsOpen: true,
    priceCents: 0,
    passPriceCents: null,
    distanceKm: null,
    elevationM: null,
    distance_m: null,
    rating: null,
    next: null,
  },
]

export function KitActivities() {
  const { data: photos = [] } = useQuery(samplePhotosQuery)
  const cover = photos[0]?.cloudinaryVersions
  const hike = { ...HIKE, cover: cover ? { card: cover.card, thumb: cover.card } : null }
  const items = [hike, ...OTHERS.map((other) => ({ ...HIKE, ...other }))]
  const open = ({ title }: AdventureSummary) => showToast(title)

  return (
    <>
      <Chips />
      {items.map((a, index) => (
        <AdventureTile key={a.id} a={a} onPress={open} sponsored={index === 1} />
      ))}
      <ScrollView horizontal contentContainerStyle={styles.row}>
        {items.map((a) => (
          <AdventureRowTile key={a.id} a={a} onPress={open} width={160} />
        ))}
      </ScrollView>
      <View>
        {Object.values(TICKET_STATUS).map(({ label, color }) => (
          <Text key={label} style={[type.tag, { color }]}>
            {label}
          </Text>
        ))}
      </View>
      <Button
        title="Add to calendar"
        variant="secondary"
        onPress={() =>
          void addToCalendar({
            title: HIKE.title,
            startAt: eatSlot(2, 6).toISOString(),
            endAt: eatSlot(2, 13).toISOString(),
            where: HIKE.meetingPoint,
          })
        }
      />
      <Button
        title="Share it"
        variant="secondary"
        onPress={() => void shareAdventure(HIKE, whenText(eatSlot(2, 6).toISOString()))}
      />
    </>
  )
}

function Chips() {
  const [adventure, setAdventure] = useState<string | null>(null)
  const [event, setEvent] = useState<string | null>('concert')
  const [lesson, setLesson] = useState<string | null>(null)
  return (
    <View>
      <ScrollView horizontal contentContainerStyle={styles.row}>
        <AdventureTypeChips value={adventure} onChange={setAdventure} />
      </ScrollView>
      <ScrollView horizontal contentContainerStyle={styles.row}>
        <EventCategoryChips value={event} onChange={setEvent} />
      </ScrollView>
      <ScrollView horizontal contentContainerStyle={styles.row}>
        <ClassTypeChips value={lesson} onChange={setLesson} />
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({ row: { gap: space.sm } })
