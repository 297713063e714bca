import { keepPreviousData } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { Booking, ServiceVisit } from '@/core/api/records/booking'
import { mapsLink, openLink } from '@/core/device/links'
import { anHour } from '@/core/format/figures'
import { PinPreview } from '@/core/map/PinPicker'
import { useQueryInFront } from '@/core/nav/useQueryInFront'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { serviceVisitQuery } from '@/entities/booking/queries'
import { SafetyHelpButton } from '@/entities/booking/SafetyHelpButton'
import { SERVICE_PROVIDER_NO_SHOW_MS } from '@/rules'

import { BalanceDue } from './BalanceDue'
import { Delivery } from './Delivery'
import { ProviderArrived } from './ProviderArrived'

const POLL_MS = 15_000

type ServiceVisitCardProps = {
  booking: Booking
  /** Else the provider looks, or one of their people. */
  isCustomer: boolean
}

/** An appointment from its deposit to its delivery: where it is, and what each side has to do. */
export function ServiceVisitCard({ booking, isCustomer }: ServiceVisitCardProps) {
  const { id, status } = booking
  const { data, error, refetch } = useQueryInFront({
    ...serviceVisitQuery(id, status),
    // The last answer stays while the next one loads.
    placeholderData: keepPreviousData,
    // It may be paid from another phone, or by a prompt whose answer got lost.
    refetchInterval: ({ state }) => (state.data?.balance ? POLL_MS : false),
  })
  if (!data) {
    if (!error) return null
    return (
      <View>
        <ErrorText>{errorMessage(error)}</ErrorText>
        <Button variant="text" title="Try again" onPress={() => void refetch()} />
      </View>
    )
  }

  const { atHome, service, where, balance, delivery } = data
  const isToCome = status === 'confirmed'
  const isOver = status === 'completed' || status === 'disputed'
  return (
    <Card style={styles.card}>
      <Heading>{`${atHome ? '🚗 Home visit' : '🏠 At their place'} · ${service}`}</Heading>
      {/* What somebody has to do comes first: an unpaid balance ends the booking. */}
      {isToCome ? <Balance bookingId={id} balance={balance} isCustomer={isCustomer} /> : null}
      {delivery && isOver ? (
        <Delivery booking={booking} delivery={delivery} isCustomer={isCustomer} />
      ) : null}
      <Where where={where} atHome={atHome} />
      {atHome && isToCome ? (
        isCustomer ? (
          <Prose style={type.caption}>
            {`Your provider checks in when they arrive. Not here ${anHour(SERVICE_PROVIDER_NO_SHOW_MS)} after the start? You get everything back automatically.`}
          </Prose>
        ) : (
          <ProviderArrived bookingId={id} />
        )
      ) : null}
      {atHome && (isToCome || status === 'active') ? (
        <SafetyHelpButton bookingId={id} who={isCustomer ? 'Customer' : 'Provider'} />
      ) : null}
    </Card>
  )
}

function Where({ where, atHome }: Pick<ServiceVisit, 'where' | 'atHome'>) {
  if (!where) {
    return <Text style={type.body}>The address shows here once the customer has paid.</Text>
  }
  return (
    <>
      {where.address ? (
        <Text selectable style={type.title}>
          {where.address}
        </Text>
      ) : null}
      {atHome ? <PinPreview pin={where} /> : null}
      <View style={styles.chips}>
        {/* Without an app that opens it, a link does nothing. */}
        <Chip
          label="📍 Directions"
          onPress={() => void openLink(mapsLink(where)).catch(() => {})}
        />
      </View>
    </>
  )
}

type BalanceProps = {
  bookingId: string
  balance: ServiceVisit['balance']
  isCustomer: boolean
}

/** Says that it is paid to whoever has seen here that it wasn’t, however it was paid. */
function Balance({ balance, ...props }: BalanceProps) {
  const [wasDue, setWasDue] = useState(false)
  if (balance && !wasDue) setWasDue(true)
  if (balance) return <BalanceDue balance={balance} {...props} />
  return wasDue ? <Text style={styles.paid}>Balance paid ✓</Text> : null
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  chips: { flexDirection: 'row' },
  paid: { ...type.h3, color: colors.good },
})
