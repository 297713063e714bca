import { useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import type { BookingForTeam, MyTeam } from '@/core/api/records/team'
import { inDays } from '@/core/format/figures'
import { readAmount } from '@/core/format/money'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { AmountField } from '@/core/ui/AmountField'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { LoadState } from '@/core/ui/LoadState'
import { Missing } from '@/core/ui/Missing'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { WHEN_LABEL } from '@/entities/pickup/words'
import { myTeamsQuery, teamBookingsQuery } from '@/entities/team/queries'
import { PLAYED_SPORTS, POSITIONS, sportName } from '@/entities/team/sports'
import {
  PICKUP_AREA_MAX,
  PICKUP_MESSAGE_MAX,
  PICKUP_POST_TYPES,
  PICKUP_TTL_MS,
  PICKUP_WHEN,
  type PickupPostType,
} from '@/rules'

import { Level, Positions } from '../player'
import type { ListOf } from '../queries'
import {
  asKind,
  gamesAhead,
  managedTeams,
  newPickupForm,
  readPickup,
  sportIn,
  teamIn,
  type PickupForm,
} from './pickupForm'
import { BookedGame, TeamGame } from './TeamGame'
import { usePost } from './usePost'

const KINDS: Record<PickupPostType, string> = {
  player_seeking_team: 'I’m looking for a team',
  team_seeking_players: 'My team needs players',
}

type PartProps = { form: PickupForm; edit: (part: Partial<PickupForm>) => void }

/** Calls for players for a team, or tells captains that somebody would like to play. */
export function NewPickup() {
  const { kind: asked } = useLocalSearchParams<{ kind?: string }>()
  const whenInFront = useWhenInFront()
  const { post, busy, error } = usePost()
  const [start] = useState(() =>
    newPickupForm(PICKUP_POST_TYPES.find((one) => one === asked) ?? 'player_seeking_team'),
  )
  const formName = `pickup ${start.kind}` as const
  const [typed, keep] = useKeptForm(formName, start)
  // People open the one that they want now, whichever they left.
  const [kind, setKind] = useState(start.kind)
  const form = asKind(typed, kind)
  const edit = (part: Partial<PickupForm>) =>
    keep((before) => ({ ...asKind(before, kind), ...part }))

  const mine = useQuery(myTeamsQuery)
  const managed = managedTeams(mine.data)
  const team = teamIn(form, managed)
  const games = useGames(team)
  const game = games.data?.find(({ id }) => id === form.bookingId)
  const body = readPickup(form, team, game)
  const isTeam = form.kind === 'team_seeking_players'

  const open = (id: string) => {
    void forgetForm(formName)
    whenInFront(() => router.replace({ pathname: '/pickup/[id]', params: { id, created: '1' } }))
  }
  return (
    <BarPage>
      <BarContent locked={busy}>
        {managed.length > 0 ? (
          <Choices
            values={Object.keys(KINDS) as PickupPostType[]}
            labelOf={(key) => KINDS[key]}
            selected={form.kind}
            onPick={setKind}
          />
        ) : null}
        {isTeam ? (
          <LoadState query={mine}>
            {() => (
              <TeamGame
                form={form}
                edit={edit}
                managed={managed}
                team={team}
                games={games}
                game={game}
              />
            )}
          </LoadState>
        ) : (
          <Choices
            label="Sport"
            values={PLAYED_SPORTS}
            labelOf={sportName}
            selected={form.sport}
            onPick={(sport) => edit({ sport, positions: [] })}
          />
        )}
        <Positions
          label={isTeam ? 'Positions needed' : 'Your positions'}
          offered={POSITIONS[sportIn(form, team)] ?? []}
          chosen={form.positions}
          onChange={(positions) => edit({ positions })}
        />
        <Details form={form} edit={edit} game={game} />
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        <Missing>{missingIn(form, team)}</Missing>
        <Button
          title="Post"
          loading={busy}
          disabled={!body}
          onPress={() => body && void post(body, open)}
        />
        <Prose style={styles.until}>
          {`${untilText(form, game)} You can share it on the wall next.`}
        </Prose>
      </BottomBar>
    </BarPage>
  )
}

/** What a team has booked and not begun. */
function useGames(team: MyTeam | undefined): ListOf<BookingForTeam[]> {
  const now = useNow(60_000)
  const { data, error, refetch } = useQuery({
    ...teamBookingsQuery(team?.id ?? ''),
    enabled: team !== undefined,
  })
  return { data: data && gamesAhead(data, now), error, refetch }
}

function missingIn(form: PickupForm, team: MyTeam | undefined) {
  if (form.kind !== 'team_seeking_players') return null
  if (!team) return 'Choose a team.'
  return readAmount(form.fee) === undefined && 'Check the fee.'
}

function untilText({ when }: PickupForm, game: BookingForTeam | undefined) {
  if (game) return 'Closes at kick-off.'
  return when === 'today'
    ? 'Today posts close at midnight.'
    : `Posts stay up for ${inDays(PICKUP_TTL_MS)}.`
}

/** When and where, unless a booking tells, and who would fit. */
const Details = ({ form, edit, game }: PartProps & { game: BookingForTeam | undefined }) => (
  <>
    {game ? (
      <BookedGame game={game} />
    ) : (
      <Choices
        label="When"
        values={PICKUP_WHEN}
        labelOf={(when) => WHEN_LABEL[when] ?? when}
        selected={form.when}
        onPick={(when) => edit({ when })}
      />
    )}
    <Level value={form.level} onChange={(level) => edit({ level })} />
    {game ? null : (
      <Field
        label="Area"
        placeholder="e.g. Kasarani"
        maxLength={PICKUP_AREA_MAX}
        value={form.area}
        onChangeText={(area) => edit({ area })}
      />
    )}
    {form.kind === 'team_seeking_players' ? (
      <AmountField
        label="Fee per player (KES, optional)"
        placeholder="e.g. 200"
        maxLength={7}
        hint={
          game
            ? 'Collected by M-Pesa when you accept a player — it goes to your wallet.'
            : 'Players pay at the pitch. Link a booked game above to collect it by M-Pesa.'
        }
        value={form.fee}
        onChangeText={(fee) => edit({ fee })}
      />
    ) : null}
    <Field
      multiline
      label="Message (optional)"
      maxLength={PICKUP_MESSAGE_MAX}
      value={form.message}
      onChangeText={(message) => edit({ message })}
    />
  </>
)

const styles = StyleSheet.create({ until: { ...type.caption, textAlign: 'center' } })
