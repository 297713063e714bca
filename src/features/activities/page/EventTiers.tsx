import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { Adventure, TicketTier } from '@/core/api/records/activity'
import { formatDate } from '@/core/format/dates'
import { percentOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { EVENT_COLOR } from '@/entities/activity/looks'
import { EVENT_ORGANISER_FEE_BPS, formatKes } from '@/rules'

const FEW = 10

type EventTiersProps = {
  a: Adventure
  /** The date that a ticket would be for; none while nobody can buy one. */
  sessionId?: string
}

/** The tickets of an event, by type. */
export function EventTiers({ a, sessionId }: EventTiersProps) {
  if (a.tiers.length === 0) return null
  const terms = a.isHost
    ? `Buyers pay exactly these prices. ZUVO keeps ${percentOf(EVENT_ORGANISER_FEE_BPS)} when your earnings are paid out.`
    : 'You pay exactly the ticket price — no fees added.'
  return (
    <View style={styles.tiers}>
      <Heading>Tickets</Heading>
      {a.tiers
        .filter(({ active }) => a.isHost || active)
        .map((tier) => (
          <TierCard key={tier.id} t={tier} a={a} sessionId={sessionId} />
        ))}
      <Prose style={type.caption}>{`${terms} ${a.cancellationSummary}`}</Prose>
    </View>
  )
}

/** "Only 3 left · until Tue, 12 Jan" */
function tierStatus(
  { active, onSale, left, salesEndAt, sold, capacity }: TicketTier,
  isHost: boolean,
): string {
  const room = !active
    ? 'Not on sale'
    : !onSale
      ? 'Sales ended'
      : left <= 0
        ? 'Sold out'
        : left <= FEW
          ? `Only ${left} left`
          : `${left} left`
  return joined(
    room,
    onSale && salesEndAt && `until ${formatDate(salesEndAt)}`,
    isHost && sold !== undefined && `${sold}/${capacity} sold`,
  )
}

function TierCard({ t, a, sessionId }: EventTiersProps & { t: TicketTier }) {
  const isOpen = t.active && t.onSale && t.left > 0
  const get = () =>
    router.push({
      pathname: '/adventure/join',
      params: { adventureId: a.id, sessionId: sessionId ?? '', tierId: t.id },
    })
  const canGet = !a.isHost && sessionId !== undefined && isOpen
  return (
    <Card style={[styles.tier, canGet && styles.open]}>
      <View style={styles.texts}>
        <Text style={type.title}>{t.name}</Text>
        <Prose style={[type.label, t.priceCents === 0 && styles.free]}>
          {t.priceCents === 0 ? 'Free' : formatKes(t.priceCents)}
        </Prose>
        {t.perks ? <Text style={type.bodyS}>{t.perks}</Text> : null}
        <Text style={[type.caption, !isOpen && styles.gone]}>{tierStatus(t, a.isHost)}</Text>
      </View>
      {canGet ? <Button title="Get" aria-label={`Get ${t.name}`} onPress={get} /> : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  tiers: { gap: space.md },
  tier: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    borderWidth: 1,
    borderColor: colors.border,
  },
  open: { borderColor: EVENT_COLOR },
  texts: { flex: 1, gap: 2 },
  free: { color: colors.good },
  gone: { color: colors.error },
})
