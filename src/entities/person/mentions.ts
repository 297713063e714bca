/** What is being typed at the cursor after its sign: where that stands, and the letters so far. */
type Typed = { start: number; query: string }

const typedAt = (before: RegExp, text: string, cursor: number): Typed | null => {
  const [, letters] = before.exec(text.slice(0, cursor)) ?? []
  if (letters === undefined) return null
  return { start: cursor - letters.length - 1, query: letters.toLowerCase() }
}

/** Puts a whole word in place of one that is being typed, also of what stands behind the cursor. */
const completed = (text: string, cursor: number, start: number, rest: RegExp, word: string) => {
  const before = `${text.slice(0, start)}${word} `
  return { text: before + text.slice(cursor).replace(rest, ''), cursor: before.length }
}

/** Whom somebody is about to mention. An "@" within a word, as in an e-mail address, is none. */
export const mentionAt = (text: string, cursor: number) =>
  typedAt(/(?:^|\s)@([a-zA-Z0-9_]{0,30})$/, text, cursor)

/** Mentions who was picked. Without a mention at the cursor, all stays as it is. */
export function insertMention(text: string, cursor: number, handle: string) {
  const mention = mentionAt(text, cursor)
  if (!mention) return { text, cursor }
  return completed(text, cursor, mention.start, /^[a-zA-Z0-9_]* ?/, `@${handle}`)
}

/** The tag that somebody is about to set, once it has a letter. */
export const tagAt = (text: string, cursor: number) =>
  typedAt(/(?:^|\s)#([\p{L}\p{N}_]{1,30})$/u, text, cursor)

export function insertTag(text: string, cursor: number, tag: string) {
  const typed = tagAt(text, cursor)
  if (!typed) return { text, cursor }
  return completed(text, cursor, typed.start, /^[\p{L}\p{N}_]* ?/u, `#${tag}`)
}
