import { MATCH_EVENT_TYPES, type MatchEventType, type MatchScore, type MatchSide } from '@/rules'

import { WEEKDAYS, type Weekday } from '../soon'

/** A match as `words.ts` tells of it, with people and teams as they are called there. */
export type ToldMatch = {
  /** Its first line, which is its name. */
  head: string
  day: { daysAgo: number } | { weekday: Weekday }
  hour: number
  home: string
  away: string
  score: MatchScore | null
  log: {
    minute: number
    side: MatchSide
    type: MatchEventType
    who: string
    related: string | undefined
    days: number | null
  }[]
  /** What else is told, by its first word. */
  more: Map<string, string>
}

const HEAD = /^(?:(\d+) days ago|(\w+)), (\d+):00, (\w+) v (.+?)(?: (\d+–\d+))?$/
const EVENT = /^(\d+) (home|away) (\w+) (.+?)(?: \+ (.+?))?(?: (\d+)d)?$/

/** The score that some words end with. */
export function scoreFrom(words: string | undefined): MatchScore | null {
  const [, home, away] = /(\d+)–(\d+)$/.exec(words ?? '') ?? []
  return home && away ? { home: Number(home), away: Number(away) } : null
}

function matchFrom(head: string): ToldMatch {
  const [, daysAgo, day, hour, home = '', away = '', score] = HEAD.exec(head) ?? []
  const weekday = WEEKDAYS.find((one) => one === day)
  if (!daysAgo && !weekday) throw new Error(`when do they play? ${head}`)
  return {
    head,
    home,
    away,
    hour: Number(hour),
    score: scoreFrom(score),
    day: weekday ? { weekday } : { daysAgo: Number(daysAgo) },
    log: [],
    more: new Map(),
  }
}

function addLine({ log, more }: ToldMatch, line: string) {
  const [, minute, side, word, who = '', related, days] = EVENT.exec(line) ?? []
  const type = MATCH_EVENT_TYPES.find((one) => one === word)
  if (!type) return more.set(...(line.split(/ (.*)/, 2) as [string, string]))
  return log.push({
    minute: Number(minute),
    side: side as MatchSide,
    type,
    who,
    related,
    days: days ? Number(days) : null,
  })
}

/** The lines that stand further in tell of the match above them. */
export function matchesIn(words: string): ToldMatch[] {
  const matches: ToldMatch[] = []
  for (const line of words.split('\n').filter(Boolean)) {
    const match = matches.at(-1)
    if (line.startsWith(' ') && match) addLine(match, line.trim())
    else matches.push(matchFrom(line))
  }
  return matches
}
