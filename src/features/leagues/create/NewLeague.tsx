import { useState } from 'react'
import { Text } from 'react-native'

import { serverNow } from '@/core/api/serverClock'
import { DAY_SHORT, dayLabel } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { datesToChoose } from '@/core/forms/chosenTime'
import { AmountField } from '@/core/ui/AmountField'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Missing } from '@/core/ui/Missing'
import { type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { OwnHandleField } from '@/entities/handle/OwnHandleField'
import { useHandle } from '@/entities/handle/useHandle'
import { PLAYED_SPORTS, sportName } from '@/entities/team/sports'
import {
  type DayFromSunday,
  eatDateOf,
  LEAGUE_NAME_LENGTH,
  LEAGUE_SEASON_MAX,
  nightsBetween,
  PRIZE_SPLITS,
  type PrizeSplit,
  SPORT_FORMATS,
} from '@/rules'

import { lastDayToEnter } from '../looks'
import {
  deadlineOf,
  feeHint,
  feeOf,
  missingIn,
  newLeague,
  prizesIfFull,
  readLeague,
  splitOf,
  startingOn,
  type LeagueForm,
} from './leagueForm'
import { useCreateLeague } from './useCreateLeague'

const DAYS: readonly DayFromSunday[] = [0, 1, 2, 3, 4, 5, 6]
const HOURS = [6, 7, 8, 9, 10, 14, 16, 17, 18, 19, 20, 21]
const TIMES = HOURS.map((hour) => `${String(hour).padStart(2, '0')}:00`)
const STARTS = [3, 7, 14, 21, 30]
const DEADLINES = [1, 2, 3]
const SIZES = [4, 6, 8, 10, 12]
const SPLITS: Record<PrizeSplit, string> = {
  winner: 'Winner takes all',
  top2: `Top 2 · ${PRIZE_SPLITS.top2.join('/')}`,
  top3: `Top 3 · ${PRIZE_SPLITS.top3.join('/')}`,
}

type PartProps = { form: LeagueForm; edit: (part: Partial<LeagueForm>) => void }

/** Opens a league, which teams then enter. */
export function NewLeague() {
  const { create, busy, error } = useCreateLeague()
  const [form, setForm] = useState(() => newLeague(eatDateOf(serverNow())))
  const now = useNow(60_000)
  const edit = (part: Partial<LeagueForm>) => setForm((now) => ({ ...now, ...part }))
  const handle = useHandle({ typed: form.handle, name: form.name })
  const body = readLeague(form, handle.text, now)
  return (
    <BarPage>
      <BarContent locked={busy}>
        <Field
          label="League name"
          placeholder="e.g. Nairobi 5s League"
          maxLength={LEAGUE_NAME_LENGTH[1]}
          value={form.name}
          onChangeText={(name) => edit({ name })}
        />
        <OwnHandleField kind="l" handle={handle} onChange={(text) => edit({ handle: text })} />
        <Field
          label="Season"
          maxLength={LEAGUE_SEASON_MAX}
          value={form.seasonName}
          onChangeText={(seasonName) => edit({ seasonName })}
        />
        <Sport form={form} edit={edit} />
        <Times form={form} edit={edit} now={now} />
        <Choices
          label="Max teams"
          values={SIZES}
          labelOf={String}
          selected={form.maxTeams}
          onPick={(maxTeams) => edit({ maxTeams })}
        />
        <Fee form={form} edit={edit} />
        <Text style={type.caption}>
          You start the season once teams are in — fixtures are generated automatically (everyone
          plays everyone once).
        </Text>
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        <Missing>{missingIn(form, handle.text, now)}</Missing>
        <Button
          title="Create league"
          loading={busy}
          disabled={!body}
          onPress={() => body && void create(body)}
        />
      </BottomBar>
    </BarPage>
  )
}

const Sport = ({ form: { sport, format }, edit }: PartProps) => (
  <>
    <Choices
      sideways
      label="Sport & format"
      values={PLAYED_SPORTS}
      labelOf={sportName}
      selected={sport}
      onPick={(one) => edit({ sport: one, format: SPORT_FORMATS[one][0] })}
    />
    <Choices
      values={SPORT_FORMATS[sport]}
      labelOf={String}
      selected={format}
      onPick={(one) => edit({ format: one })}
    />
  </>
)

function Times({ form, edit, now }: PartProps & { now: number }) {
  const today = eatDateOf(now)
  const { starts } = form
  return (
    <>
      <Choices
        label="Weekly match day"
        values={DAYS}
        labelOf={(day) => DAY_SHORT[day]}
        selected={form.matchDay}
        onPick={(matchDay) => edit({ matchDay })}
      />
      <Choices
        sideways
        label="Kick-off time"
        values={TIMES}
        labelOf={String}
        selected={form.matchTime}
        onPick={(matchTime) => edit({ matchTime })}
      />
      <Choices
        label={`Season starts ${dayLabel(starts)}`}
        values={datesToChoose(today, STARTS, starts)}
        labelOf={(date) =>
          date === today ? 'Today' : `In ${countOf(nightsBetween(today, date), 'day')}`
        }
        selected={starts}
        onPick={(date) => edit(startingOn(date, form, now))}
      />
      <Choices
        label={`Registration closes ${lastDayToEnter(deadlineOf(form))}, at midnight`}
        values={DEADLINES}
        labelOf={(days) => `${countOf(days, 'day')} before`}
        selected={form.closesBefore}
        isOff={(closesBefore) => deadlineOf({ starts, closesBefore }).getTime() <= now}
        onPick={(closesBefore) => edit({ closesBefore })}
      />
    </>
  )
}

const Fee = ({ form, edit }: PartProps) => (
  <>
    <AmountField
      label="Entry fee per team (KES, optional)"
      placeholder="0 = free"
      maxLength={7}
      hint={feeHint(form)}
      value={form.fee}
      onChangeText={(fee) => edit({ fee })}
    />
    {feeOf(form) ? (
      <Choices
        sideways
        label="Prizes"
        values={Object.keys(SPLITS) as PrizeSplit[]}
        labelOf={(split) => SPLITS[split]}
        selected={splitOf(form)}
        caption={prizesIfFull(form)}
        onPick={(split) => edit({ split })}
      />
    ) : null}
  </>
)
