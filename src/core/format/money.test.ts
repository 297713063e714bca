/*
 * Checks groups of typed texts against one result each; twenty nines fail because their cents
 * exceed the safe integers.
 */
import { readAmount } from './money'

test.each([
  [
    ['1500', '1,500', '1 500', ' 1\u00a0500 ', '1500.00', '1,500.', 'KES 1,500', 'Ksh1,500.00'],
    1500_00,
  ],
  [['1,500,000'], 1_500_000_00],
  [['0'], 0],
  [['', ' '], null],
  [['1500.50', '1.500', '12,50', '-500', 'free', '9'.repeat(20)], undefined],
])('%j is typed for %s cents', (texts, cents) => {
  expect(texts.map(readAmount)).toEqual(texts.map(() => cents))
})
