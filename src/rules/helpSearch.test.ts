import { normaliseSearch, searchHelp } from './helpSearch'

const about = (question: string, answer = '', topic = 'other') => ({ question, answer, topic })

const refunds = about('How do refunds work?', 'Money goes back to your wallet.', 'refunds')
const cancelling = about(
  'Can I cancel a booking?',
  'Yes, before the start. A refund follows the policy.',
  'bookings',
)

test('text loses case, accents, punctuation and hyphens', () => {
  expect(normaliseSearch('Didn’t the host show-up? Café–owner, check-in!')).toBe(
    'didnt the host showup cafeowner checkin',
  )
})

test.each([
  // Both match: one by the word, the other by what refunds are about.
  ['refund', [refunds, cancelling]],
  ['cancel refund', [cancelling, refunds]],
  ['ref', [refunds, cancelling]],
  ['re', []],
  ['constructor', []],
  // Only the last word may be half typed.
  ['ref wallet', [refunds]],
  ['how do I', [refunds, cancelling]],
  ['', [refunds, cancelling]],
])('"%s" finds the right articles, best first', (query, found) => {
  expect(searchHelp([refunds, cancelling], query)).toEqual(found)
})

test('a guest who never came is found in every wording', () => {
  const noShow = about('What if nobody comes?', 'It is marked as a no-show.')
  for (const query of ['no show', 'noshow', 'No-show', 'they never showed up', 'didn’t show up']) {
    expect(searchHelp([refunds, noShow], query)[0]).toBe(noShow)
  }
})

test.each([
  ['pass', 'passes'],
  ['adventure', 'adventures'],
  ['company', 'companies'],
  ['class', 'classes'],
  ['fee', 'fees'],
  ['wedding', 'weddings'],
  ['house', 'houses'],
  ['business', 'businesses'],
])('"%s" and "%s" find the same articles', (one, many) => {
  const articles = [
    about(`About a monthly ${one} here`),
    about(`All ${many} here`),
    about('Where do I claim for damage?'),
    about('Payments with an employer'),
  ]
  for (const rest of ['', ' monthly']) {
    const found = searchHelp(articles, one + rest)
    expect(found).toEqual(expect.arrayContaining(articles.slice(0, 2)))
    expect(found).not.toContain(articles[2])
    expect(searchHelp(articles, many + rest)).toEqual(found)
  }
})
