import {
  captions,
  cardsForResult,
  goalMilestonesCrossed,
  headline,
  resultSms,
  streakMilestones,
  type MatchResultFacts,
} from './shareCards'

const home = { id: 'lions', name: 'Red Lions' }
const away = { id: 'bulls', name: 'Bulls' }
const friendly: MatchResultFacts = {
  home,
  away,
  score: { home: 2, away: 1 },
  h2hPlayed: 0,
  league: null,
  scorers: [],
}
const scorer = (name: string, goals: number) => ({
  teamId: 'lions',
  memberId: name.toLowerCase(),
  name,
  goals,
})

const decider = {
  h2hPlayed: 2,
  league: { roundsLeft: 1, homePosition: 1, awayPosition: 2 },
  scorers: [scorer('Ada', 0), scorer('Ben', 1)],
}
test.each<[string, Partial<MatchResultFacts>, string[]]>([
  [
    'a high win over outsiders',
    { away: null, score: { home: 3, away: 0 } },
    ['match_result lions', 'big_win lions', 'clean_sheet lions'],
  ],
  [
    'a high defeat by outsiders',
    { away: null, score: { home: 0, away: 3 } },
    ['match_result lions'],
  ],
  [
    'a draw without goals',
    { score: { home: 0, away: 0 } },
    ['match_result lions', 'match_result bulls', 'clean_sheet lions', 'clean_sheet bulls'],
  ],
  [
    'the last round between first and second',
    decider,
    [
      'match_result lions',
      'match_result bulls',
      'rivalry lions',
      'rivalry bulls',
      'title_decider lions',
      'title_decider bulls',
      'player_stat lions ben',
    ],
  ],
  [
    'the last round between second and third',
    { league: { roundsLeft: 1, homePosition: 2, awayPosition: 3 } },
    ['match_result lions', 'match_result bulls'],
  ],
])('cards for %s', (_, facts, cards) => {
  const earned = cardsForResult({ ...friendly, ...facts })
  expect(
    earned.map(({ type, teamId, memberId }) => [type, teamId, memberId ?? []].flat().join(' ')),
  ).toEqual(cards)
})

test('milestones are reached once', () => {
  expect(goalMilestonesCrossed(9, 26)).toEqual([10, 25])
  expect(goalMilestonesCrossed(10, 24)).toEqual([])

  const streaks = (form: string) => streakMilestones([...form] as ('W' | 'D' | 'L')[])
  expect(streaks('WWWWWD')).toEqual(['win_streak_5'])
  expect(streaks('WWWWWW')).toEqual([])
  expect(streaks('DWWWWWWWWWL')).toEqual(['unbeaten_10'])
  expect(streaks('WWWWWDDDDD')).toEqual(['win_streak_5', 'unbeaten_10'])
  expect(streaks('WWWWWDDDDDD')).toEqual(['win_streak_5'])
})

test('the headline begins with the winner', () => {
  const outsiders = { ...friendly, away: null }
  expect(headline(friendly)).toBe('Red Lions beat Bulls 2–1')
  expect(headline({ ...friendly, score: { home: 0, away: 4 } })).toBe('Bulls beat Red Lions 4–0')
  expect(headline({ ...outsiders, opponentName: 'Kibera FC' })).toBe('Red Lions beat Kibera FC 2–1')
  expect(headline({ ...outsiders, score: { home: 1, away: 1 } })).toBe('Red Lions 1–1 Opponent')
})

describe('the result SMS', () => {
  test('names the top scorer, the first of equals, and nobody without a goal', () => {
    const sms = (...scorers: MatchResultFacts['scorers']) => resultSms({ ...friendly, scorers })
    expect(sms(scorer('Ada', 1), scorer('Ben', 2), scorer('Cy', 2))).toBe(
      'ZUVO: Red Lions beat Bulls 2–1. Ben: 2 goals.',
    )
    expect(sms(scorer('Ada', 1))).toBe('ZUVO: Red Lions beat Bulls 2–1. Ada: 1 goal.')
    expect(sms(scorer('Ada', 0))).toBe('ZUVO: Red Lions beat Bulls 2–1.')
  })

  test('drops what has no room, from the end', () => {
    const leagueLine = 'L'.repeat(160 - 'ZUVO: Red Lions beat Bulls 2–1. Ada MVP. '.length)
    expect(resultSms(friendly, { mvp: 'Ada', leagueLine })).toHaveLength(160)
    expect(resultSms(friendly, { mvp: 'Ada', leagueLine: `${leagueLine}L` })).toBe(
      'ZUVO: Red Lions beat Bulls 2–1. Ada MVP.',
    )
    const long = resultSms({ ...friendly, home: { ...home, name: 'L'.repeat(200) } })
    expect(long).toBe(`ZUVO: ${'L'.repeat(153)}…`)
  })
})

test('captions open by the card and link to its team', () => {
  const { whatsapp, instagram } = captions(friendly, 'red_lions', {
    type: 'big_win',
    playerLine: 'Ada scored twice',
  })
  const line = '💥 Big win! Red Lions beat Bulls 2–1 — Ada scored twice'
  expect(whatsapp).toMatch(new RegExp(`^${line}\n\nFull result & stats: [^/]+/t/red_lions$`))
  expect(instagram).toBe(`${line} #ZUVO #Nairobi #5aside`)
})

test('a caption for X ends at 280 units, but never in half an emoji', () => {
  const playerLine = 'a'.repeat(279 - '⚽ Red Lions beat Bulls 2–1 — '.length)
  const caption = (line: string) => captions(friendly, 'red_lions', { playerLine: line }).twitter
  expect(caption(`${playerLine}bcd`)).toHaveLength(280)
  expect(caption(`${playerLine}🎉`).endsWith('a')).toBe(true)
})
