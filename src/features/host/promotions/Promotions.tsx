import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { Promotion } from '@/core/api/records/promotion'
import { formatDate } from '@/core/format/dates'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Card } from '@/core/ui/Card'
import { Empty } from '@/core/ui/Empty'
import { Figure } from '@/core/ui/Figure'
import { Prose } from '@/core/ui/Prose'
import { QueryList } from '@/core/ui/QueryList'
import { colors, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { promotionsQuery } from '../queries'
import { balanceText, costOf, kindOf, lookOf } from './promotionText'

/** Everything an owner has promoted, and whether it was worth it. */
export function Promotions() {
  const promotions = useQuery(promotionsQuery)
  useReloadOnFocus(promotions)
  return (
    <View style={styles.page}>
      <QueryList
        query={promotions}
        data={promotions.data}
        keyExtractor={({ id }) => id}
        renderItem={renderPromotion}
        contentContainerStyle={styles.list}
        ListHeaderComponent={promotions.data?.length ? <Sums promotions={promotions.data} /> : null}
        empty={
          <Empty
            title="No promotions yet"
            body="Open one of your listings and tap Promote to be seen first by people searching near you."
          />
        }
      />
    </View>
  )
}

const sumOf = (promotions: Promotion[], cents: (promotion: Promotion) => number) =>
  formatKes(promotions.reduce((sum, promotion) => sum + cents(promotion), 0))

const Sums = ({ promotions }: { promotions: Promotion[] }) => (
  <View style={styles.sums}>
    <Figure
      value={sumOf(promotions, ({ bookedCents }) => bookedCents)}
      label="booked through promotions"
    />
    <Figure value={sumOf(promotions, costOf)} label="spent on promotions" />
  </View>
)

function open({ adventureId, listingId }: Promotion) {
  const params = adventureId ? { id: adventureId, activity: '1' } : { id: listingId ?? '' }
  router.push({ pathname: '/owner/promote/[id]', params })
}

const renderPromotion = ({ item }: { item: Promotion }) => <PromotionCard promotion={item} />

function PromotionCard({ promotion }: { promotion: Promotion }) {
  const { kind, endsAt, listingTitle, views, taps, bookings } = promotion
  const { label, color } = lookOf(promotion)
  return (
    <Card onPress={() => open(promotion)} style={styles.card}>
      <View style={styles.head}>
        <Text style={[type.tag, styles.kind, { color }]}>{`${label} · ${kindOf(promotion)}`}</Text>
        {kind === 'featured' && endsAt ? (
          <Prose style={type.caption}>{`until ${formatDate(endsAt)}`}</Prose>
        ) : null}
      </View>
      <Text style={type.h3}>{listingTitle}</Text>
      <View style={styles.figures}>
        {Object.entries({ views, taps, bookings }).map(([name, count]) => (
          <Figure key={name} value={count} label={name} />
        ))}
      </View>
      <Prose style={type.bodyS}>{balanceText(promotion)}</Prose>
    </Card>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  list: { padding: space.lg },
  sums: { flexDirection: 'row', gap: space.md, marginBottom: space.lg },
  card: { gap: space.sm, marginBottom: space.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  kind: { flex: 1 },
  figures: { flexDirection: 'row' },
})
