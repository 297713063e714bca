import { useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { errorMessage } from '@/core/api/errorMessage'
import type { BookingForTeam } from '@/core/api/records/team'
import { dateAndTime, formatDate, formatTime } from '@/core/format/dates'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { Missing } from '@/core/ui/Missing'
import { Prose } from '@/core/ui/Prose'
import { TextLink } from '@/core/ui/TextLink'
import { space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { daysAhead, gameTimeAt, GameTimeChoices, useGameTime } from '@/entities/match/GameTime'
import { TeamHandleField } from '@/entities/person/HandleField'
import { teamBookingsQuery } from '@/entities/team/queries'
import { HOUR_MS, MINUTE_MS, normalizeTeamHandle, TEAM_NAME_LENGTH } from '@/rules'

import { useCreateMatch } from './useCreateMatch'

/** Today, what is ahead, and then the past week: some games are only written down afterwards. */
const DAYS = [...daysAhead(14), -1, -2, -3, -4, -5, -6, -7]

const STARTED_MS = 3 * HOUR_MS

/** A pitch that a match can be played on, or is being played on. */
const isPlayable = ({ status, startDatetime }: BookingForTeam, now: number) =>
  ['confirmed', 'pending_payment', 'active'].includes(status) &&
  Date.parse(startDatetime) > now - STARTED_MS

/** Sets up a match of a team, on one of its pitches or at a time of its own. */
export function NewMatch() {
  const { teamId } = useLocalSearchParams<{ teamId: string }>()
  const now = useNow(MINUTE_MS)
  const { data: bookings, error: whyUnknown, refetch } = useQuery(teamBookingsQuery(teamId))
  const pitches = (bookings ?? []).filter((booking) => isPlayable(booking, now))

  const [isOnZuvo, setIsOnZuvo] = useState(true)
  const [handle, setHandle] = useState('')
  const [name, setName] = useState('')
  const [pitchId, setPitchId] = useState<string>()
  const [time, setTime] = useGameTime(0)

  const { change, busy, error } = useChange('team', teamId)
  const create = useCreateMatch(teamId)
  const whenInFront = useWhenInFront()

  const pitch = pitches.find(({ id }) => id === pitchId)
  const at = pitch ? new Date(pitch.startDatetime) : gameTimeAt(time)
  const hasOpponent = isOnZuvo
    ? normalizeTeamHandle(handle) !== null
    : name.trim().length >= TEAM_NAME_LENGTH[0]

  const save = async (scheduledAt: Date) => {
    let id = ''
    await change(
      async () => {
        const opponent = isOnZuvo ? { handle } : { name: name.trim() }
        id = await create({ opponent, bookingId: pitch?.id, scheduledAt })
      },
      () => whenInFront(() => router.replace({ pathname: '/match/[id]', params: { id } })),
    )
  }

  return (
    <BarPage>
      <BarContent locked={busy}>
        <Choices
          label="Opponent"
          values={[true, false]}
          labelOf={(value) => (value ? 'On ZUVO' : 'Not on ZUVO')}
          selected={isOnZuvo}
          onPick={setIsOnZuvo}
        />
        {isOnZuvo ? (
          <TeamHandleField
            label="Their team"
            hint="Both captains confirm the score. Counts for head-to-head."
            excludeTeamId={teamId}
            value={handle}
            onChange={setHandle}
          />
        ) : (
          <Field
            label="Team name"
            placeholder="e.g. Kawangware Boys"
            hint="Your confirmation is enough. Doesn’t count for head-to-head."
            maxLength={TEAM_NAME_LENGTH[1]}
            value={name}
            onChangeText={setName}
          />
        )}
        <View style={styles.when}>
          <Heading>When</Heading>
          {pitches.length > 0 ? (
            <Pitches pitches={pitches} selected={pitch?.id} onPick={setPitchId} />
          ) : null}
          {whyUnknown && !bookings ? (
            <View>
              <ErrorText>
                {`Your team’s booked pitches couldn’t be loaded. ${errorMessage(whyUnknown)}`}
              </ErrorText>
              <TextLink title="Try again" onPress={() => void refetch()} />
            </View>
          ) : null}
          {pitch ? null : <GameTimeChoices days={DAYS} value={time} onChange={setTime} />}
        </View>
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        {!pitch && at && at.getTime() < now ? (
          <Prose style={styles.past}>{`This match is in the past: ${dateAndTime(at)}.`}</Prose>
        ) : null}
        <Missing>
          {hasOpponent ? !at && 'Pick an hour.' : 'Say who you’re playing against.'}
        </Missing>
        <Button
          title="Create match"
          disabled={!hasOpponent || !at}
          loading={busy}
          onPress={() => at && void save(at)}
        />
      </BottomBar>
    </BarPage>
  )
}

type PitchesProps = {
  pitches: BookingForTeam[]
  selected?: string
  onPick: (id: string | undefined) => void
}

function Pitches({ pitches, selected, onPick }: PitchesProps) {
  const labels = new Map(
    pitches.map(({ id, startDatetime: at, listing }) => [
      id,
      `📅 ${formatDate(at)} ${formatTime(at)} · ${listing?.title ?? 'Pitch'}`,
    ]),
  )
  return (
    <>
      <Choices
        values={[...labels.keys()]}
        labelOf={(id) => labels.get(id) ?? ''}
        selected={selected}
        onPick={(id) => onPick(id === selected ? undefined : id)}
      />
      <Text style={type.caption}>
        Or pick a time below (e.g. a game you’re logging after it was played).
      </Text>
    </>
  )
}

const styles = StyleSheet.create({
  when: { gap: space.md },
  past: { ...type.caption, textAlign: 'center' },
})
