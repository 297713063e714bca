import {
  extractMentions,
  handleBaseFromName,
  normalizeUserHandle,
  normalizeWebsite,
  websiteLabel,
} from './handles'
import { normalizeTeamHandle } from './teams'

test.each([
  [' @Red_Lions ', 'red_lions', 'red_lions'],
  ['@@ann', null, null],
  ['ab', null, null],
  ['7aside', null, null],
  ['red-lions', null, null],
  ['a'.repeat(30), 'a'.repeat(30), 'a'.repeat(30)],
  ['a'.repeat(31), null, null],
  ['Admin', null, 'admin'],
])('handle %j: a person’s is %j, a team’s %j', (typed, person, team) => {
  expect(normalizeUserHandle(typed)).toBe(person)
  expect(normalizeTeamHandle(typed)).toBe(team)
})

test.each([
  ['Wanjirũ  Mwangi Otieno', 'wanjiru_mwangi'],
  ['O’Neill', 'o_neill'],
  ['Bo', 'bo_ke'],
  ['254 700', 'player_254_700'],
  ['Support', 'support_1'],
  ['Христина', 'player'],
  [null, 'player'],
  ['Abcdefghijk Lmnopqrstuvw Xyz', 'abcdefghijk_lmnopqrstuvw'],
  ['Abcdefghijklmnopqrstuvw Xyz', 'abcdefghijklmnopqrstuvw'],
])('%j gets the handle %s', (name, handle) => {
  expect(handleBaseFromName(name)).toBe(handle)
})

test('finds mentions, each once, and none in e-mail addresses', () => {
  expect(extractMentions('@Ann and @bob_1, (@ann) @admin @@eve ann@site.co @ab')).toEqual([
    'ann',
    'bob_1',
  ])
  expect(extractMentions(`@${'a'.repeat(31)}`)).toEqual([])
  expect(extractMentions(`é@${'a'.repeat(30)}.`)).toEqual(['a'.repeat(30)])
})

test.each([
  [' Red-Lions.co.ke/Shop/ ', 'https://red-lions.co.ke/Shop'],
  ['HTTP://Example.com:10443?Page=1', 'http://example.com:10443?Page=1'],
  ['example.com/?next=https://other.com', 'https://example.com/?next=https://other.com'],
  ['', null],
  ['ftp://example.com', null],
  ['javascript:alert(1)', null],
  ['https://bank.com@example.com', null],
  ['localhost', null],
  ['example.c0m', null],
  ['-example.com', null],
  ['exa mple.com', null],
  [`example.com/${'a'.repeat(188)}/`, null], // 201 characters, 200 without the last
  [`example.com/${'a'.repeat(181)}`, null], // 193, and 201 with the scheme
])('website %j is stored as %j', (typed, stored) => {
  expect(normalizeWebsite(typed)).toBe(stored)
})

test('shows a website short', () => {
  expect(websiteLabel('HTTPS://WWW.example.co.ke/')).toBe('example.co.ke')
  expect(websiteLabel('http://example.co.ke/www.html')).toBe('example.co.ke/www.html')
})
