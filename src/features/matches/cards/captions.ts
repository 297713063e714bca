import type { ShareCard } from '@/core/api/records/shareCard'
import { POST_MAX_CHARS, postLength, type SharePlatform } from '@/rules'

/** What somebody has made of a card's words; null while they haven't touched them. */
export type Edited = string | null

export const captionOf = ({ captions }: ShareCard, edited: Edited) =>
  edited ?? captions.whatsapp ?? ''

/** What a post has room for. */
export function shortCaption(card: ShareCard, edited: Edited): string {
  if (edited?.trim() && postLength(edited) <= POST_MAX_CHARS) return edited
  const text = card.captions.twitter ?? captionOf(card, edited)
  return [...text].slice(0, POST_MAX_CHARS).join('')
}

/** What goes to the clipboard, to be pasted beside the picture. */
export function captionFor(platform: SharePlatform, card: ShareCard, edited: Edited): string {
  const { instagram, twitter } = card.captions
  if (platform === 'instagram') return instagram ?? captionOf(card, edited)
  if (platform === 'twitter') return twitter ?? shortCaption(card, edited)
  return captionOf(card, edited)
}
