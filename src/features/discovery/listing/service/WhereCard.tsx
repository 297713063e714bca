import { StyleSheet, Text } from 'react-native'

import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import type { ServiceListing } from './whereItHappens'

/** Where the provider works, and what the way to a customer costs. */
export function WhereCard({ l: { service, addressText, capacity } }: { l: ServiceListing }) {
  const { atShop, atHome, travelRadiusKm, travelFeeCents } = service
  const travel = travelFeeCents ? `travel ${formatKes(travelFeeCents)}` : 'no travel fee'
  return (
    <Card style={styles.card}>
      <Heading>Where</Heading>
      {atShop ? (
        <Text style={type.body}>
          {`🏠 At their place${addressText ? ` — ${addressText}` : ''}`}
        </Text>
      ) : null}
      {atHome ? (
        <Prose
          style={type.body}
        >{`🚗 At your place, within ${travelRadiusKm} km · ${travel}`}</Prose>
      ) : null}
      {capacity && capacity > 1 ? (
        <Text style={type.caption}>{`${capacity} appointments can run at the same time.`}</Text>
      ) : null}
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.sm } })
