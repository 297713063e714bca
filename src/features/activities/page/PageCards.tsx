import { StyleSheet, Text, View } from 'react-native'

import type { Adventure } from '@/core/api/records/activity'
import { joined } from '@/core/format/lines'
import { initialOf } from '@/core/format/names'
import { useAuth } from '@/core/session/AuthProvider'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { colors, space, type } from '@/core/ui/theme'
import { ADVENTURE_COLOR } from '@/entities/activity/looks'
import { openPerson } from '@/entities/person/openHandle'
import { formatKes } from '@/rules'

import { hasTicketTypes } from './adventure'

/** What it is like, what comes with it, and what to bring. */
export const StoryCard = ({ a: { description, includes, bring } }: { a: Adventure }) => (
  <Card style={styles.story}>
    <Chapter title="About" text={description} />
    {includes ? <Chapter title="Included" text={includes} /> : null}
    {bring ? <Chapter title="Bring" text={bring} /> : null}
  </Card>
)

const Chapter = ({ title, text }: { title: string; text: string }) => (
  <View style={styles.card}>
    <Heading>{title}</Heading>
    <Text style={type.body}>{text}</Text>
  </View>
)

const DATE_NOUNS = {
  event: ['date', 'dates'],
  class: ['class', 'classes'],
  adventure: ['adventure', 'adventures'],
} as const

/** Who runs it, and for adults the way to their profile. */
export function HostCard({ a: { host, kind, priceCents, contributionsOpen } }: { a: Adventure }) {
  const { me } = useAuth()
  const { handle } = host
  const [one, many] = DATE_NOUNS[kind] ?? DATE_NOUNS.adventure
  const hosted = `${host.sessionsHosted} ${host.sessionsHosted === 1 ? one : many} hosted`
  const takesMoney = priceCents !== 0 || contributionsOpen
  const facts = joined(host.band, hosted, takesMoney && 'ID verified')
  return (
    <Card style={styles.host} onPress={handle && !me?.teen ? () => openPerson(handle) : undefined}>
      <View aria-hidden style={styles.badge}>
        <Text allowFontScaling={false} style={styles.letter}>
          {initialOf(host.name)}
        </Text>
      </View>
      <View style={styles.words}>
        <Text style={type.title}>{`Hosted by ${host.name}`}</Text>
        <Prose style={type.note}>{facts}</Prose>
      </View>
    </Card>
  )
}

export function PriceCard({ a }: { a: Adventure }) {
  if (a.priceCents === 0 || hasTicketTypes(a)) return null
  const { baseCents, platformFeeCents, totalCents } = a.price
  return (
    <Card>
      <Caption>PRICE PER PERSON</Caption>
      <Row label="Ticket" value={formatKes(baseCents)} />
      {platformFeeCents > 0 ? (
        <Row label="ZUVO platform fee" value={formatKes(platformFeeCents)} />
      ) : null}
      <Row label="You pay" value={formatKes(totalCents)} strong />
      {platformFeeCents > 0 ? null : (
        <Text style={type.caption}>No fees added — you pay the ticket price.</Text>
      )}
    </Card>
  )
}

export const CancellationCard = ({
  a: { cancellationPolicy, cancellationSummary },
}: {
  a: Adventure
}) => (
  <Card style={styles.card}>
    <Caption>{`CANCELLATION · ${cancellationPolicy.toUpperCase()}`}</Caption>
    <Prose style={type.body}>{cancellationSummary}</Prose>
    <Text style={type.caption}>
      If the host cancels, or too few people join, you get everything back.
    </Text>
  </Card>
)

const styles = StyleSheet.create({
  card: { gap: space.xs },
  story: { gap: space.lg },
  host: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  badge: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ADVENTURE_COLOR,
  },
  letter: { ...type.h2, color: colors.white },
  words: { flex: 1 },
})
