import { piecesOf } from './pieces'

const linksIn = (text: string) =>
  piecesOf(text).flatMap((piece) => (piece.to ? `${piece.to}:${piece.name}` : []))

test.each<[text: string, links: string[]]>([
  ['Up the #MatchDay crew with @Asha_K!', ['tag:matchday', 'handle:asha_k']],
  ['#derby#kenya @ 5pm tonight', ['tag:derby', 'tag:kenya']],
  ['@ab is in goal, #1 and #a', []],
  ['zuvo.example/#top and Q&#39;s', []],
  ['#fútbol', ['tag:fútbol']],
])('%s', (text, links) => {
  expect(linksIn(text)).toEqual(links)
  expect(
    piecesOf(text)
      .map((piece) => piece.text)
      .join(''),
  ).toBe(text)
})
