import { html } from 'hono/html'

import { scoreFromEvents, type MatchScore, type MatchSide } from '@/rules'

import { calls, when, type Html } from '../page/layout'
import { canSignIn } from '../people/seed'
import type { World } from '../world'
import { scoreOf } from './figures'
import {
  allMatches,
  isUnfinished,
  matchDayOpensAt,
  opponentIn,
  SIDES,
  titleOf,
  votingClosesAt,
} from './matches'
import { DEEDS, momentsOf, othersLeft, playersOf } from './others'
import type { StoredMatch } from './records'

const MOST_SHOWN = 6

const goals = ({ home, away }: MatchScore) => `${home} – ${away}`

function stateOf(match: StoredMatch): string {
  const score = goals(scoreOf(match))
  const reports = SIDES.flatMap((side) => {
    const report = match.reports[side]
    return report ? `${nameOf(match, side)} say ${goals(report.score)}` : []
  })
  switch (match.status) {
    case 'scheduled':
      return when.format(match.scheduledAt)
    case 'live':
      return `${score}, still playing`
    case 'confirmed':
      return `${score}, confirmed`
    default:
      return [`${score} by its log`, ...reports].join(' · ')
  }
}

const nameOf = (match: StoredMatch, side: MatchSide) =>
  side === 'home' ? match.home.name : opponentIn(match)

/** Each side may say what the log says, or see one more goal of its own. */
function reportsFor(match: StoredMatch) {
  if (match.status !== 'ended') return []
  const logged = scoreFromEvents(match.events)
  return SIDES.filter((side) => match[side] && !match.reports[side]).flatMap((side) =>
    [logged, { ...logged, [side]: logged[side] + 1 }].map((score) => ({
      text: `${nameOf(match, side)} say ${goals(score)}`,
      body: { side, ...score },
    })),
  )
}

function actionsFor(world: World, match: StoredMatch) {
  const isOpen = match.status === 'scheduled' || match.status === 'live'
  const isVoting = match.endedAt !== null && world.now() < votingClosesAt(match)
  const inAll = (does: 'check_in' | 'vote', text: string) => {
    const { length } = othersLeft(world, match, does)
    return length > 0 ? [{ path: 'others', text: `${text} · ${length}`, body: { does } }] : []
  }
  return [
    ...momentsOf(world, match).map(({ name, text }) => ({
      path: 'jump',
      text,
      body: { to: name },
    })),
    ...(isOpen && world.now() >= matchDayOpensAt(match)
      ? inAll('check_in', 'Others check in')
      : []),
    ...(isOpen ? [{ path: 'end', text: 'Full time', body: {} }] : []),
    ...reportsFor(match).map((report) => ({ path: 'report', ...report })),
    ...(match.status === 'disputed'
      ? [{ path: 'settle', text: 'ZUVO settles it by the log', body: {} }]
      : []),
    ...(isVoting ? inAll('vote', 'Others vote') : []),
  ]
}

const deedForm = (world: World, match: StoredMatch) =>
  html`<form data-call="/sandbox/matches/${match.id}/players">
    <label>
      Who
      <select name="player">
        ${playersOf(world, match).map(
          ({ memberId, name }) => html`<option value="${memberId}">${name}</option>`,
        )}
      </select>
    </label>
    <label>
      Does
      <select name="does">
        ${Object.entries(DEEDS).map(
          ([key, { text }]) => html`<option value="${key}">${text}</option>`,
        )}
      </select>
    </label>
    <button>Do it</button>
  </form>`

/** Where somebody who can sign in plays, and something can still happen; the next one first. */
export const matchCard = (world: World): Html[] =>
  allMatches(world)
    .filter((match) => isUnfinished(world, match) || votingClosesAt(match) > world.now())
    .filter(({ status }) => status !== 'cancelled')
    .filter((match) =>
      playersOf(world, match).some(({ personId }) => personId && canSignIn(personId)),
    )
    .reverse()
    .slice(0, MOST_SHOWN)
    .flatMap((match) => [
      html`<div id="match-${match.id}" class="booking">
        <p>
          <b>${titleOf(world, match)}</b><br />
          <small>${stateOf(match)}</small>
        </p>
        <div class="choices">
          ${actionsFor(world, match).map(
            ({ path, text, body }) =>
              html`<button ${calls(`/sandbox/matches/${match.id}/${path}`, body)}>${text}</button>`,
          )}
        </div>
      </div>`,
      // By itself, so that a new score doesn’t undo what somebody is choosing here.
      html`<details id="players-${match.id}" class="more">
        <summary>What one of them does</summary>
        ${deedForm(world, match)}
      </details>`,
    ])
