import { canEditPost, extractHashtags, normalizeHashtag, postLength } from './posts'

test('counts an emoji as one character, and no space at the ends', () => {
  expect(postLength(`  ${'🎉'.repeat(280)} \n`)).toBe(280)
})

test('allows edits for 24 hours, to the millisecond', () => {
  const written = new Date('2027-03-05T09:00:00Z')
  const aDayLater = written.getTime() + 24 * 3_600_000
  expect(canEditPost(written, aDayLater)).toBe(true)
  expect(canEditPost(written, aDayLater + 1)).toBe(false)
})

test.each([
  ['#Fútbol', 'fútbol'],
  ['Fu\u0301tbol', 'fútbol'],
  ['#东京', '东京'],
  ['5aside', '5aside'],
  ['#2027_01', null],
  ['#a', null],
  ['##ab', null],
  ['a'.repeat(31), null],
  ['red-lions', null],
])('hashtag %j is stored as %j', (typed, stored) => {
  expect(normalizeHashtag(typed)).toBe(stored)
})

test.each([
  ['#Goal! (#5aside) #goal\n#Win', ['goal', '5aside', 'win']],
  ['#Fu\u0301tbol tonight', ['fútbol']],
  ['don&#39;t a#bc ##de example.com/#top #2027', []],
  [`#${'a'.repeat(31)}`, []],
  ['#one#two', ['one']],
])('%j has the tags %j', (text, tags) => {
  expect(extractHashtags(text)).toEqual(tags)
})

test('takes ten tags of a post', () => {
  const tags = Array.from({ length: 12 }, (_, index) => `tag${index}`)
  expect(extractHashtags(tags.map((tag) => `#${tag}`).join(' '))).toEqual(tags.slice(0, 10))
})
