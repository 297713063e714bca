import { readAmount } from '@/core/format/money'
import { CONTRIBUTION_MIN_CENTS, formatKes } from '@/rules'

/* What the texts of an activity must be like, when it is made and when it is changed. */

/** Characters */
export const TITLE_MAX = 100
export const STORY_MAX = 3_000
export const LINK_MAX = 500
const TITLE_MIN = 5
const STORY_MIN = 20

/** An empty one can follow later. */
export const isGoodLink = (text: string) => /^(https:\/\/\S+)?$/i.test(text.trim())

/** What is still wrong with them, in words; undefined when nothing is. */
export function textProblem(texts: {
  title: string
  story: string
  /** Left out while nothing is collected. */
  goal?: string
  /** Left out where everybody comes in person. */
  link?: string
}): string | undefined {
  if (texts.title.trim().length < TITLE_MIN) {
    return `Give it a title of at least ${TITLE_MIN} characters.`
  }
  if (texts.story.trim().length < STORY_MIN) {
    return `Describe it in at least ${STORY_MIN} characters.`
  }
  if (texts.goal !== undefined) {
    const cents = readAmount(texts.goal)
    if (cents === undefined) return 'Enter the goal in whole shillings.'
    if (cents !== null && cents < CONTRIBUTION_MIN_CENTS) {
      return `A goal is at least ${formatKes(CONTRIBUTION_MIN_CENTS)}.`
    }
  }
  if (texts.link !== undefined && !isGoodLink(texts.link)) return 'Use a full https:// link.'
  return undefined
}
