import { normalizeHashtag } from '@/rules'

type Piece = { text: string; to?: undefined } | { text: string; to: 'handle' | 'tag'; name: string }

const LINKS = /@[a-zA-Z][a-zA-Z0-9_]{2,29}|#[\p{L}\p{N}_]{2,30}/gu
/** After one of these, a "#" belongs to a link or a word. */
const IN_A_WORD = /[\p{L}\p{N}_&#/]$/u

/** A post's text, cut where it mentions somebody or has a tag. */
export function piecesOf(text: string): Piece[] {
  const pieces: Piece[] = []
  let from = 0
  for (const { 0: token, index } of text.matchAll(LINKS)) {
    const before = text.slice(from, index)
    const link = linkOf(token, before)
    if (!link) continue
    if (before) pieces.push({ text: before })
    pieces.push({ text: token, ...link })
    from = index + token.length
  }
  if (from < text.length) pieces.push({ text: text.slice(from) })
  return pieces
}

function linkOf(token: string, before: string) {
  const name = token.slice(1)
  if (token.startsWith('@')) return { to: 'handle', name: name.toLowerCase() } as const
  const tag = IN_A_WORD.test(before) ? null : normalizeHashtag(name)
  return tag && ({ to: 'tag', name: tag } as const)
}
