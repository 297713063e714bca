/** Posts on the wall: their length, editing, reports and hashtags. */
import { DAY_MS, msOf, type Instant } from './internal/calendar'

/** As `postLength` counts. */
export const POST_MAX_CHARS = 280
export const POST_DAILY_LIMIT = 30
export const WALL_PAGE_SIZE = 20

/** An emoji counts 1, a joined one (a family, a flag) each of its parts. */
export const postLength = (text: string): number => [...text.trim()].length

/** Deleting is possible at any time, editing for a day. */
export const POST_EDIT_WINDOW_MS = DAY_MS

export const canEditPost = (createdAt: Instant, now: Instant = Date.now()): boolean =>
  msOf(now) - msOf(createdAt) <= POST_EDIT_WINDOW_MS

export const POST_REPORT_REASONS = [
  'spam',
  'abuse',
  'off_platform',
  'inappropriate',
  'other',
] as const
export type PostReportReason = (typeof POST_REPORT_REASONS)[number]

export const POST_AUTO_HIDE_REPORTS = 3

export const shouldAutoHide = (reports: number): boolean => reports >= POST_AUTO_HIDE_REPORTS

/** Hashtags taken from one post. */
export const POST_MAX_HASHTAGS = 10
/** Trending tags are counted over this time. */
export const TRENDING_WINDOW_MS = 7 * DAY_MS

/** "#Fútbol" is fútbol. Null for what can't be a tag, such as "#1" or "#2_0". */
export function normalizeHashtag(tag: string): string | null {
  const name = tag.replace(/^#/, '').normalize('NFC').toLowerCase()
  return /^[\p{L}\p{N}_]{2,30}$/u.test(name) && !/^[0-9_]+$/.test(name) ? name : null
}

/** Neither "&#39;" nor the end of a link such as example.com/#top holds a tag. */
const HASHTAG = /(?:^|[^\p{L}\p{N}_&#/])#([\p{L}\p{N}_]+)/gu

/** The tags of a post, each once. */
export function extractHashtags(text: string): string[] {
  // Some keyboards type an accent as a character of its own, which would end the tag early.
  const tags = [...text.normalize('NFC').matchAll(HASHTAG)]
    .map(([, tag = '']) => normalizeHashtag(tag))
    .filter((tag) => tag !== null)
  return [...new Set(tags)].slice(0, POST_MAX_HASHTAGS)
}
