import type { ShareCard } from '@/core/api/records/shareCard'

import { captionFor, shortCaption } from './captions'

const cardWith = (captions: ShareCard['captions']): ShareCard => ({
  id: 'card',
  type: 'match_result',
  teamId: 'team',
  memberId: null,
  data: {},
  captions,
})
const OWN = { whatsapp: 'long words', instagram: 'with #tags', twitter: 'short words' }
const LONG = '🎉'.repeat(281)

test.each([
  ['what somebody has written', OWN, '🎉'.repeat(280), '🎉'.repeat(280)],
  ['the card’s own, when that is too long', OWN, LONG, 'short words'],
  ['the card’s own, when nothing is left of it', OWN, ' ', 'short words'],
  ['the beginning, with whole emojis', { whatsapp: 'long words' }, LONG, '🎉'.repeat(280)],
])('a post says %s', (_, captions, edited, expected) => {
  expect(shortCaption(cardWith(captions), edited)).toBe(expected)
})

test.each([
  ['whatsapp', 'mine'],
  ['download', 'mine'],
  ['instagram', 'with #tags'],
  ['twitter', 'short words'],
] as const)('beside a picture for %s goes "%s"', (platform, expected) => {
  expect(captionFor(platform, cardWith(OWN), 'mine')).toBe(expected)
})
