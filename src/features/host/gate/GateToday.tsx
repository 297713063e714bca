import { queryOptions } from '@tanstack/react-query'
import { router, Stack, useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import type { GateArrival } from '@/core/api/records/staff'
import { endText, formatTime } from '@/core/format/dates'
import { longTitle } from '@/core/nav/longTitle'
import { useQueryInFront } from '@/core/nav/useQueryInFront'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Empty } from '@/core/ui/Empty'
import { Prose } from '@/core/ui/Prose'
import { QueryList } from '@/core/ui/QueryList'
import { colors, font, space, type } from '@/core/ui/theme'

/** Others scan at the same gate. */
const READ_AGAIN_MS = 30_000

const todayQuery = (id: string) =>
  queryOptions({
    queryKey: ['attendant-today', id],
    queryFn: () => api<{ bookings: GateArrival[] }>('GET', at`/attendant/listings/${id}/today`),
    refetchInterval: READ_AGAIN_MS,
  })

/** Who is expected at one gate today, and who has come. */
export function GateToday() {
  const { id, title } = useLocalSearchParams<{ id: string; title?: string }>()
  // Back from the scanner, whoever was let in is green at once.
  const today = useQueryInFront(todayQuery(id))
  return (
    <View style={styles.page}>
      <Stack.Screen options={longTitle(title || 'Today')} />
      <QueryList
        query={today}
        data={today.data?.bookings}
        keyExtractor={({ bookingRef }) => bookingRef}
        renderItem={renderArrival}
        contentContainerStyle={styles.list}
        ListHeaderComponent={
          <View style={styles.top}>
            <Button title="📷 Scan booking QR" onPress={() => router.push('/owner/scan')} />
          </View>
        }
        empty={<Empty title="No bookings today" body="Bookings for today show here." />}
      />
    </View>
  )
}

const renderArrival = ({ item }: { item: GateArrival }) => <Arrival arrival={item} />

function Arrival({ arrival }: { arrival: GateArrival }) {
  const { bookingRef, start, end, renter, spots, band, checkedInAt, noShow } = arrival
  const { text, color } = checkedInAt
    ? { text: `checked in ${formatTime(checkedInAt)}`, color: colors.good }
    : noShow
      ? { text: 'no-show', color: colors.error }
      : { text: 'not checked in yet', color: colors.amber }
  return (
    <Card style={[styles.card, { borderLeftColor: color }]}>
      <Prose style={styles.who}>
        {`${formatTime(start)}–${endText(start, end)} · ${renter}${spots > 1 ? ` (${spots})` : ''}`}
      </Prose>
      <Text style={type.note}>{`${bookingRef} · ⭐ ${band} · ${text}`}</Text>
    </Card>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  list: { padding: space.lg },
  top: { marginBottom: space.lg },
  card: { borderLeftWidth: 4, marginBottom: space.md },
  who: { ...type.title, fontFamily: font.semibold },
})
