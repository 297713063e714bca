import { use, type ReactNode } from 'react'
import { View } from 'react-native'

import type { ShareCard, ShareCardData } from '@/core/api/records/shareCard'
import { formatDate, formatTime } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { colors } from '@/core/ui/theme'
import { UNBEATEN_MILESTONE, WIN_STREAK_MILESTONE } from '@/rules'

import { namesFor, sizeFor, widthOf } from './fit'
import { INSIDE, Line, Unit } from './Line'
import { ordinal, type CardFormat } from './looks'
import { sideSummary } from './sideSummary'

type BodyProps = { card: ShareCard; format: CardFormat; accent: string }

const opponentOn = ({ away, opponentName }: ShareCardData) =>
  away?.name || opponentName || 'Opponent'

const Gap = ({ height }: { height: number }) => <View style={{ height: height * use(Unit) }} />

/** The middle of a card: what it is about. */
export function CardBody({ card, format, accent }: BodyProps) {
  const { type, data } = card
  const { season, team } = data
  const milestone = type === 'milestone' ? data.milestone : undefined
  if (type === 'fixture') return <Fixture data={data} accent={accent} />
  if (type === 'season_summary' && season && team) {
    return <Season season={season} team={team} league={data.league} accent={accent} />
  }
  if (type === 'player_stat' || type === 'mvp' || milestone?.kind === 'goals') {
    return <Player card={card} accent={accent} />
  }
  if (milestone) {
    const isWins = milestone.kind === 'win_streak_5'
    return (
      <>
        <Line size={22} lines={2} face="heading" color={colors.white}>
          {milestone.team ?? ''}
        </Line>
        <Line size={44} lines={2} face="display" color={accent}>
          {isWins
            ? `${WIN_STREAK_MILESTONE} WINS IN\u00a0A\u00a0ROW`
            : `${UNBEATEN_MILESTONE} UNBEATEN`}
        </Line>
      </>
    )
  }
  return <Result data={data} format={format} accent={accent} isRivalry={type === 'rivalry'} />
}

type SidesProps = {
  data: ShareCardData
  /** Between the two. */
  middle: string
  size: { name: number; middle: number }
  accent: string
}

const BETWEEN = 12
/** Leaves the names some room beside "12–10". */
const WIDEST_MIDDLE = 116

function Sides({ data, middle, size, accent }: SidesProps) {
  const unit = use(Unit)
  const room = { size: size.middle, width: WIDEST_MIDDLE, lines: 1 }
  const taken = widthOf(middle) * sizeFor([middle], room)
  const width = (INSIDE - taken) / 2 - BETWEEN
  const names = [data.home?.name ?? '', opponentOn(data)] as const
  const nameSize = Math.min(
    ...names.map((name) => sizeFor([name], { size: size.name, width, lines: 3 })),
  )
  const [home, away] = names.map((name, nth) => (
    <View key={nth} style={{ flex: 1 }}>
      <Line
        size={nameSize}
        lines={Infinity}
        width={width}
        face="heading"
        color={colors.white}
        align={nth === 0 ? 'right' : 'left'}
      >
        {name}
      </Line>
    </View>
  ))
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: BETWEEN * unit }}>
      {home}
      <Line {...room} face="display" color={accent}>
        {middle}
      </Line>
      {away}
    </View>
  )
}

const League = ({ league }: Pick<ShareCardData, 'league'>) =>
  league ? (
    <>
      <Gap height={6} />
      <Line size={13}>{league.name}</Line>
    </>
  ) : null

function Fixture({ data, accent }: { data: ShareCardData; accent: string }) {
  const { date, venue, league } = data
  return (
    <>
      <Sides data={data} middle="VS" size={{ name: 20, middle: 40 }} accent={accent} />
      {date ? (
        <>
          <Gap height={18} />
          <Line size={14} spacing={1}>
            {formatDate(date).toUpperCase()}
          </Line>
          <Line size={34} face="display" color={colors.white}>
            {formatTime(date)}
          </Line>
          {venue ? <Line size={13} lines={2}>{`📍 ${venue}`}</Line> : null}
        </>
      ) : null}
      <League league={league} />
    </>
  )
}

type SeasonProps = Pick<ShareCardData, 'league'> &
  Required<Pick<ShareCardData, 'season' | 'team'>> & { accent: string }

function Season({ season, team, league, accent }: SeasonProps) {
  const { position, points, won, drawn, lost, goalsFor, goalsAgainst } = season
  return (
    <>
      <Line size={22} lines={2} face="heading" color={colors.white}>
        {team.name}
      </Line>
      <Line size={72} face="display" color={accent}>
        {ordinal(position)}
      </Line>
      <Line size={14}>{league?.name ?? 'League'}</Line>
      <Line size={14}>
        {`${points} pts · W${won} D${drawn} L${lost} · ${goalsFor}–${goalsAgainst}`}
      </Line>
    </>
  )
}

function achievement({ type, data }: ShareCard): string {
  const { mvp, milestone, player } = data
  if (type === 'mvp') {
    const { votes = 0, shared } = mvp ?? {}
    return `${countOf(votes, 'vote')}${shared ? ' · shared' : ''}`
  }
  if (type === 'milestone') return `${milestone?.value ?? 0} career goals`
  const { goals = 0, assists = 0 } = player ?? {}
  return `${countOf(goals, 'goal')}${assists > 0 ? ` · ${countOf(assists, 'assist')}` : ''}`
}

function Player({ card, accent }: { card: ShareCard; accent: string }) {
  const { data } = card
  const { mvp, player, milestone, score, home } = data
  return (
    <>
      <Line size={40} lines={2} face="display" color={accent}>
        {mvp?.name ?? player?.name ?? milestone?.player ?? 'Player'}
      </Line>
      <Line size={18} face="heading" color={colors.white}>
        {achievement(card)}
      </Line>
      {score && home ? (
        <>
          <Gap height={8} />
          <Line size={14} lines={2}>
            {`${home.name} ${score.home}–${score.away} ${opponentOn(data)}`}
          </Line>
        </>
      ) : null}
    </>
  )
}

const MOST_SCORERS: Readonly<Record<CardFormat, number>> = { square: 3, portrait: 4, story: 6 }
const COLUMN_GAP = 12
const COLUMN = (INSIDE - COLUMN_GAP) / 2
/** Long names may take a second line. */
const SCORER_LINES: Readonly<Record<CardFormat, number>> = { square: 4, portrait: 8, story: 12 }

const ASSISTS = { size: 11, width: COLUMN, lines: 2 }

type ResultProps = Omit<BodyProps, 'card'> & { data: ShareCardData; isRivalry: boolean }

function Result({ data, format, accent, isRivalry }: ResultProps) {
  const unit = use(Unit)
  const { home, score, h2h, league } = data
  const sides = (['home', 'away'] as const).map((side) => ({
    side,
    ...sideSummary(data, side, MOST_SCORERS[format]),
  }))
  const room = { size: 12.5, width: COLUMN, lines: SCORER_LINES[format] }
  const size = Math.min(...sides.map(({ scorers }) => sizeFor(scorers, room)))
  const isTold = sides.some(({ scorers, assists }) => scorers.length + assists.length > 0)
  return (
    <>
      <Sides
        data={data}
        middle={`${score?.home ?? 0}–${score?.away ?? 0}`}
        size={{ name: 18, middle: 52 }}
        accent={accent}
      />
      {isTold ? (
        <>
          <Gap height={14} />
          <View style={{ flexDirection: 'row', gap: COLUMN_GAP * unit }}>
            {sides.map(({ side, scorers, assists }) => (
              <Column key={side}>
                {scorers.map((scorer) => (
                  <Line
                    key={scorer}
                    size={size}
                    width={COLUMN}
                    lines={Infinity}
                    face="semibold"
                    color={colors.white}
                    align={side === 'home' ? 'right' : 'left'}
                  >
                    {scorer}
                  </Line>
                ))}
                {assists.length > 0 ? (
                  <Line {...ASSISTS} align={side === 'home' ? 'right' : 'left'}>
                    {`🅰️ ${namesFor(assists, ASSISTS)}`}
                  </Line>
                ) : null}
              </Column>
            ))}
          </View>
        </>
      ) : null}
      {isRivalry && h2h ? (
        <>
          <Gap height={10} />
          <Line size={13} lines={2}>
            {`Head-to-head: P${h2h.played} · ${home?.name ?? ''} W${h2h.won} D${h2h.drawn} L${h2h.lost}`}
          </Line>
        </>
      ) : null}
      <League league={league} />
    </>
  )
}

const Column = ({ children }: { children: ReactNode }) => (
  <View style={{ flex: 1 }}>{children}</View>
)
