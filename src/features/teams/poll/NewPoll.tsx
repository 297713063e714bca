import { useQueryClient } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { Text } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { at, postOnce } from '@/core/api/client'
import { formatDate, formatTime } from '@/core/format/dates'
import { goneText } from '@/core/forms/chosenTime'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { Missing } from '@/core/ui/Missing'
import { type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import {
  daysAhead,
  gameDayLabel,
  gameTimeAt,
  GameTimeChoices,
  useGameTime,
} from '@/entities/match/GameTime'
import { teamPollsQuery } from '@/entities/team/queries'
import { TEAM_POLL_TITLE_MAX } from '@/rules'

const DAYS = daysAhead(14)

/** Asks a squad who can play in a game. */
export function NewPoll() {
  const { teamId } = useLocalSearchParams<{ teamId: string }>()
  const client = useQueryClient()
  const [time, setTime] = useGameTime(1)
  const [typed, setTyped] = useState('')
  const now = useNow(60_000)
  const sendOnce = useSendOnce(`poll ${teamId}`)
  const whenInFront = useWhenInFront()
  const { change, busy, error } = useChange('team', teamId)

  const slot = gameTimeAt(time)
  const gone = slot ? goneText(slot, now) : undefined
  const ask = (kickOff: Date) => {
    const title =
      typed.trim() || `Game ${gameDayLabel(time.date).toLowerCase()} ${formatTime(kickOff)}`
    const game = { title, event_at: kickOff.toISOString() }
    const isAsked = async () => {
      const polls = await client.fetchQuery({ ...teamPollsQuery(teamId), staleTime: 0 })
      return polls.some((poll) => poll.title === title && Date.parse(poll.eventAt) === +kickOff)
    }
    // Asked twice, a squad of thirty would be told twice.
    void change(
      () =>
        sendOnce({
          what: game,
          send: (wish) => postOnce(at`/teams/${teamId}/polls`, game, wish),
          find: isAsked,
        }),
      () => whenInFront(() => safeBack('/teams')),
    )
  }
  return (
    <BarPage>
      <BarContent locked={busy}>
        <Heading>When’s the game?</Heading>
        <GameTimeChoices days={DAYS} value={time} onChange={setTime} after={now} />
        <Field
          label="Title (optional)"
          placeholder="e.g. Wednesday 5-a-side at Kasarani"
          maxLength={TEAM_POLL_TITLE_MAX}
          value={typed}
          onChangeText={setTyped}
        />
        <Text style={type.caption}>
          Everyone in the squad can answer In, Maybe or Out until kick-off.
        </Text>
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        <Missing>{gone}</Missing>
        <Button
          title={slot ? `Ask the squad · ${formatDate(slot)} ${formatTime(slot)}` : 'Pick a time'}
          disabled={!slot || gone !== undefined}
          loading={busy}
          onPress={() => slot && ask(slot)}
        />
      </BottomBar>
    </BarPage>
  )
}
