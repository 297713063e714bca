import {
  DAY_MS,
  POLL_RESPONSES,
  SPORT_FORMATS,
  TEAM_ROLES,
  TEAM_VISIBILITY,
  type TeamSport,
} from '@/rules'

import { idOf } from '../ids'
import { idBehind } from '../people/handles'
import { comingUp, WEEKDAYS } from '../soon'
import type { World } from '../world'
import { newTeam } from './newTeam'
import type { StoredMember, StoredPoll, StoredTeam } from './records'
import { POLLS, TEAMS } from './words'

export const teamId = (key: string) => idOf(`team:${key}`)
export const RAMBLERS = teamId('ramblers')

const SPORTS = Object.keys(SPORT_FORMATS) as TeamSport[]

/** Blocks of lines, each line in its cells. */
const blocksOf = (words: string) =>
  words
    .trim()
    .split('\n\n')
    .map((block) => block.split('\n').map((line) => line.split('|').map((cell) => cell.trim())))

function oneOf<Word extends string>(words: readonly Word[], said = ''): Word {
  const word = words.find((one) => one === said)
  if (!word) throw new Error(`“${said}” is none of ${words.join(', ')}`)
  return word
}

const isHandle = (name: string) => /^[a-z0-9_]+$/.test(name)

/** Somebody’s place in a team, by their handle or, without an account, by their name. */
export const placeOf = (teamKey: string, name: string) =>
  idOf(`team:${teamKey}:${isHandle(name) ? idBehind(name) : name}`)

type Row = string[]
const [teams, polls] = [blocksOf(TEAMS), blocksOf(POLLS)]

function pollFrom([[teamKey = '', when = '', title = ''] = [], ...answers]: Row[], now: number) {
  const [, weekday, hour] = /^(\w+), (\d+):00$/.exec(when) ?? []
  const poll: StoredPoll = {
    id: idOf(`poll:${teamKey}:${title}`),
    title,
    eventAt: comingUp(now, oneOf(WEEKDAYS, weekday), Number(hour)),
    bookingId: null,
    isClosed: false,
    answers: new Map(
      answers.flatMap(([answer, names = '']) =>
        names
          .split(', ')
          .map((name) => [placeOf(teamKey, name), oneOf(POLL_RESPONSES, answer)] as const),
      ),
    ),
  }
  return { teamKey, poll }
}

/** Everybody who plays somewhere, whether they have the app or not. */
export function seedTeams(world: World): StoredTeam[] {
  const now = world.now()
  const asked = polls.map((rows) => pollFrom(rows, now))
  let phones = 254_700_000_100

  const memberFrom = (teamKey: string, [number, position, name = '', role]: Row) => {
    const isInvited = role === 'invited'
    const member: StoredMember = {
      id: placeOf(teamKey, name),
      role: oneOf(TEAM_ROLES, role === undefined || isInvited ? 'player' : role),
      status: isInvited ? 'invited' : 'active',
      jerseyNumber: number ? Number(number) : null,
      position: position || null,
      ...(isHandle(name)
        ? { personId: idBehind(name), name: '' }
        : { personId: null, name, phone: `+${(phones += 1)}` }),
    }
    return isInvited ? { ...member, invitedAt: now - 2 * DAY_MS } : member
  }

  return teams.map(([head = [], ...people]) => {
    const [key = '', name = '', sport, format = '', homeArea = '', visibility = 'public'] = head
    const identity = {
      id: teamId(key),
      name,
      format,
      homeArea,
      handle: name.toLowerCase().replaceAll(' ', '_'),
      sport: oneOf(SPORTS, sport),
      visibility: oneOf(TEAM_VISIBILITY, visibility),
    }
    const team = newTeam(
      identity,
      people.map((person) => memberFrom(key, person)),
    )
    team.polls = asked.filter(({ teamKey }) => teamKey === key).map(({ poll }) => poll)
    return team
  })
}
