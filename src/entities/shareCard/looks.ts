import type { ShareCard } from '@/core/api/records/shareCard'

type CardKind = ShareCard['type']

/** On the chip that chooses it. */
export const CARD_NAME: Readonly<Record<CardKind, string>> = {
  fixture: 'Upcoming match',
  match_result: 'Result',
  big_win: 'Big win',
  clean_sheet: 'Clean sheet',
  rivalry: 'Rivalry',
  title_decider: 'Title decider',
  player_stat: 'Scorer',
  mvp: 'MVP',
  milestone: 'Milestone',
  season_summary: 'Season',
}

/** At the top of the card itself. */
export const CARD_BADGE: Readonly<Record<CardKind, string>> = {
  fixture: '⚽ UPCOMING MATCH',
  match_result: 'FULL TIME',
  big_win: '💥 BIG WIN',
  clean_sheet: '🧤 CLEAN SHEET',
  rivalry: '🔥 RIVALRY',
  title_decider: '🏆 TITLE DECIDER',
  player_stat: '⚽ PLAYER OF THE GAME',
  mvp: '🌟 MAN OF THE MATCH',
  milestone: '🎯 MILESTONE',
  season_summary: '🏆 SEASON SUMMARY',
}

export const CARD_FORMATS = ['square', 'story', 'portrait'] as const
export type CardFormat = (typeof CARD_FORMATS)[number]

export const FORMAT_LABEL: Readonly<Record<CardFormat, string>> = {
  square: '1:1 · WhatsApp',
  story: '9:16 · Story',
  portrait: '4:5 · Feed',
}

/** Height to width */
const FORMAT_RATIO: Readonly<Record<CardFormat, number>> = {
  square: 1,
  story: 16 / 9,
  portrait: 1.25,
}

export const cardHeight = (format: CardFormat, width: number) =>
  Math.round(width * FORMAT_RATIO[format])

/** "1st", "12th", "23rd" */
export function ordinal(position: number): string {
  const isTeen = position % 100 >= 11 && position % 100 <= 13
  const ending = isTeen ? undefined : ['th', 'st', 'nd', 'rd'][position % 10]
  return `${position}${ending ?? 'th'}`
}
