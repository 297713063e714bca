import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'

import type { Slot } from '@/core/api/records/challenge'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptText } from '@/core/forms/useKeptText'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { challengeQuery } from '@/entities/team/queries'
import type { LocationPreference } from '@/rules'

import { useMove } from '../useMove'
import { Message, Send, Times, Where } from './fields'

/** Answers a challenge with other times. Who pays was settled when it was sent. */
export function Counter({ id }: { id: string }) {
  const { data: challenge } = useQuery(challengeQuery(id))
  const whenInFront = useWhenInFront()
  const moves = useMove(id)
  const [slots, setSlots] = useState<Slot[]>([])
  const [chosen, setChosen] = useState<LocationPreference>()
  const formName = `challenge ${id}` as const
  const [message, setMessage] = useKeptText(formName)
  const where = chosen ?? challenge?.locationPreference ?? 'neutral'

  const send = () =>
    moves.make({
      name: 'counter',
      body: { slots, location_preference: where, message: message.trim() || undefined },
      isDone: (now) =>
        !now.myTurn &&
        now.slots.map(({ start }) => start).join() === slots.map(({ start }) => start).join(),
      after: () => {
        void forgetForm(formName)
        whenInFront(() => safeBack('/teams'))
      },
    })
  const left = challenge && `${countOf(challenge.countersLeft, 'counter')} left`
  return (
    <BarPage>
      <BarContent locked={moves.busy}>
        <Heading size="h1">Counter-proposal</Heading>
        <Prose style={type.body}>{`${joined('Suggest different times', left)}.`}</Prose>
        <Times slots={slots} onChange={setSlots} />
        <Where challenge={challenge} value={where} onChange={setChosen} />
        <Message
          value={message}
          onChange={setMessage}
          placeholder="e.g. Saturday works better for us"
        />
      </BarContent>
      <Send
        title="Send counter-proposal"
        slots={slots}
        action={moves}
        onPress={() => void send()}
      />
    </BarPage>
  )
}
