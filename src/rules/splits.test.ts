import { splitShares } from './splits'

test.each([
  [100_000, 3, [33_400, 33_300, 33_300]],
  [100_050, 2, [50_050, 50_000]],
  [99, 4, [99, 0, 0, 0]],
  [12_345, 1, [12_345]],
])('%d cents among %d', (total, people, shares) => {
  expect(splitShares(total, people)).toEqual(shares)
})

test.each([0, 1.5, NaN])('%d people can’t share', (people) => {
  expect(() => splitShares(1_000, people)).toThrow('people must be a positive integer')
})
