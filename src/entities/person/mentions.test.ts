import { insertMention, insertTag, mentionAt, tagAt } from './mentions'

/** A "|" stands for the cursor. */
const at = (typed: string) =>
  [typed.replace('|', ''), typed.includes('|') ? typed.indexOf('|') : typed.length] as const
const shown = ({ text, cursor }: { text: string; cursor: number }) =>
  `${text.slice(0, cursor)}|${text.slice(cursor)}`

test.each([
  ['@', ''],
  ['Hi @As|ha', 'as'],
  ['First line\n@bri', 'bri'],
  [`@${'a'.repeat(30)}`, 'a'.repeat(30)],
  [`@${'a'.repeat(31)}`, undefined],
  ['mail@abc', undefined],
  ['@asha.k', undefined],
  ['@asha ', undefined],
  ['| @asha', undefined],
])('%s mentions %s', (typed, query) => {
  expect(mentionAt(...at(typed))?.query).toBe(query)
})

test.each([
  ['go #Der|by', 'der'],
  ['#fút', 'fút'],
  ['#', undefined],
  ['a#b', undefined],
])('%s sets the tag %s', (typed, query) => {
  expect(tagAt(...at(typed))?.query).toBe(query)
})

test.each([
  [insertMention, 'hi @ru|nners there', 'runners_club', 'hi @runners_club |there'],
  [insertMention, 'hi @ru| there', 'runners_club', 'hi @runners_club |there'],
  [insertMention, 'hi @ru', 'runners_club', 'hi @runners_club |'],
  [insertMention, 'hi th|ere', 'runners_club', 'hi th|ere'],
  [insertTag, 'go #der|by now', 'derby_day', 'go #derby_day |now'],
  [insertTag, '#fú|tbol!', 'fútsal', '#fútsal |!'],
])('%o: %s', (insert, typed, picked, after) => {
  expect(shown(insert(...at(typed), picked))).toBe(after)
})
