import { Text } from 'react-native'

import type { AdventureTicket } from '@/core/api/records/ticket'
import { whenText } from '@/core/format/dates'
import { unbroken } from '@/core/format/lines'
import { useTellsItself } from '@/core/realtime/toldOnScreen'
import { BarContent } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { HoldCountdown, PayTicket } from '../ticket/PayTicket'
import { placesText } from '../ticket/placesText'
import type { JoinedDate, Joining } from './useJoin'

type HeldPlaceProps = JoinedDate &
  Pick<Joining, 'payment' | 'surprise' | 'error' | 'toTicket'> & { ticket: AdventureTicket }

/** A place that is kept until it is paid. */
export function HeldPlace(props: HeldPlaceProps) {
  const { a, session, ticket, payment, surprise, error, toTicket } = props
  useTellsItself(`/adventure/ticket/${ticket.id}`)
  return (
    <BarContent>
      <Heading size="h2">{`Pay ${formatKes(ticket.totalCents)}`}</Heading>
      {surprise ? <Text style={type.title}>{surprise}</Text> : null}
      <Prose style={type.body}>
        {`${placesText(ticket)} for ${a.title} · ${unbroken(whenText(session.startAt))}.`}
      </Prose>
      <HoldCountdown until={ticket.holdExpiresAt} />
      <PayTicket
        ticket={ticket}
        payment={payment}
        minorsWelcome={a.minorsWelcome}
        onSettled={() => toTicket(ticket.id)}
      />
      <ErrorText>{error}</ErrorText>
      <Button variant="text" title="View ticket" onPress={() => toTicket(ticket.id)} />
    </BarContent>
  )
}
