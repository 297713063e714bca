/*
 * Checks what the other team owes of a pitch when the challenger, 'us', books it.
 */
import { kes } from '@/rules'

import { opponentShareFor } from './opponentShare'

const [us, them] = [
  { id: 'us', name: 'Rovers' },
  { id: 'them', name: 'United' },
]

// Half of 2525 is 1262.5: the other team pays 1262 and 1263 stays with us. Undefined stands for a
// null share, read through `?.`.
test.each([
  ['an odd shilling stays with whoever books', 'fifty_fifty', kes(1262)],
  ['the challenger pays, and that is us', 'challenger_pays', undefined],
  ['the challenged team pays it all', 'challenged_pays', kes(2525)],
  ['whatever else was agreed', 'loser_pays', undefined],
])('%s', (_, costSplit, amount) => {
  const share = opponentShareFor({ challenger: us, challenged: them, costSplit }, 'us', kes(2525))
  expect(share?.amount).toBe(amount)
})

test('nobody pays for a team that still looks for an opponent', () => {
  const open = { challenger: us, challenged: null, costSplit: 'fifty_fifty' }
  expect(opponentShareFor(open, 'us', kes(2525))).toBeNull()
})
