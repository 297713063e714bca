import { StyleSheet, Text } from 'react-native'

import type { AdventureTicket } from '@/core/api/records/ticket'
import { directionsLink, openLink } from '@/core/device/links'
import { unbroken } from '@/core/format/lines'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Row } from '@/core/ui/Row'
import { space, type } from '@/core/ui/theme'
import { useShowBreakdown } from '@/entities/payment/appConfig'
import { refundLabel } from '@/entities/payment/refundTo'
import { formatKes } from '@/rules'

const open = (link: string) => void openLink(link).catch(() => {})

/** Where to go, or which link to open. */
export function Place({ ticket }: { ticket: AdventureTicket }) {
  const { adventure, emergencyName, emergencyPhone } = ticket
  const { kind, latitude, longitude, meetingPoint, attendance, onlineUrl, bring } = adventure
  return (
    <>
      {attendance === 'in_person' ? null : (
        <Card style={styles.card}>
          <Text style={type.title}>🌐 Join online</Text>
          {onlineUrl ? (
            <>
              <Text numberOfLines={2} style={type.bodyS}>
                {onlineUrl}
              </Text>
              {/^https?:\/\//i.test(onlineUrl) ? (
                <Button title="Open the link" onPress={() => open(onlineUrl)} />
              ) : null}
            </>
          ) : (
            <Text style={type.bodyS}>The organiser will share the link here before it starts.</Text>
          )}
        </Card>
      )}
      {latitude !== null && longitude !== null ? (
        <Card style={styles.card}>
          <Text style={type.title}>{kind === 'event' ? 'Venue' : 'Meeting point'}</Text>
          <Text style={type.body}>{`📍 ${meetingPoint}`}</Text>
          <Button
            variant="text"
            title="Directions"
            onPress={() => open(directionsLink({ lat: latitude, lng: longitude }))}
            style={styles.link}
          />
          {bring ? <Text style={type.bodyS}>{`🎒 Bring: ${bring}`}</Text> : null}
          {kind === 'event' || !emergencyName ? null : (
            <Text style={type.bodyS}>
              {`Emergency contact: ${emergencyName} · ${unbroken(emergencyPhone)}`}
            </Text>
          )}
        </Card>
      ) : null}
    </>
  )
}

/** What was paid, and what came back. */
export function Money({ ticket }: { ticket: AdventureTicket }) {
  const isShown = useShowBreakdown()
  const { totalCents, baseCents, platformFeeCents, paidAt, refundCents, tierName } = ticket
  if (totalCents === 0) return null
  return (
    <Card>
      {isShown ? (
        <>
          <Row label={tierName ? `${tierName} tickets` : 'Tickets'} value={formatKes(baseCents)} />
          {platformFeeCents > 0 ? (
            <Row label="Platform fee" value={formatKes(platformFeeCents)} />
          ) : null}
        </>
      ) : null}
      <Row strong label={paidAt ? 'Paid' : 'Total'} value={formatKes(totalCents)} />
      {refundCents ? (
        <Row label={refundLabel(ticket.refundedTo)} value={formatKes(refundCents)} />
      ) : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  link: { alignSelf: 'flex-start', paddingHorizontal: 0 },
})
