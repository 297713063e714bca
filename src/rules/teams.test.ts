import { minimumPlayers, SPORT_FORMATS, tallyPoll } from './teams'

test('knows the players per side of every format on offer', () => {
  const players = Object.values(SPORT_FORMATS).map((formats) => formats.map(minimumPlayers))
  expect(players).toEqual([[5, 6, 7, 8, 11], [3, 5], [1, 2], [6, 2], [7], [7, 15], [5, 11], [null]])
})

test('tallies a poll', () => {
  const answers = ['available', 'available', 'maybe'] as const
  const tally = { available: 2, maybe: 1, unavailable: 0, noResponse: 7 }
  expect(tallyPoll(answers, 10, '5-a-side')).toEqual({ ...tally, enough: false })
  expect(tallyPoll(answers, 10, 'doubles')).toEqual({ ...tally, enough: true })
  expect(tallyPoll(answers, 10, 'other')).toEqual({ ...tally, enough: null })
  expect(tallyPoll(answers, 2, 'other').noResponse).toBe(0)
})
