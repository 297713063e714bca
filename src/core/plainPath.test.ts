import { plainPath, withPlainPaths } from './plainPath'

test.each([
  ['/listing/3f2b8c1e-9a4d-4e6f-8b7a-1c2d3e4f5a6b', '/listing/:id'],
  ['/team/12345', '/team/:id'],
  ['/u/some_handle_longer_than_24_chars', '/u/:id'],
  ['/u/short_handle', '/u/short_handle'],
  ['/join/a1b2c3', '/join/:id'],
  ['/invite/K7M2QX', '/invite/:id'],
  ['/v1/company-invites/a1b2c3', '/v1/company-invites/:id'],
  ['', '/'],
])('the path %s tells nobody apart: %s', (path, name) => {
  expect(plainPath(path)).toBe(name)
})

test.each([
  ['GET https://api.zuvo.ke/v1/search?q=braids&lat=-1.26', 'GET /v1/search'],
  ['zuvo://app/join/a1b2c3#top', '/join/:id'],
  ['?lat=-1.26', '/'],
  ['Paid 1/2 of it. Why? Who/what knows', 'Paid 1/2 of it. Why? Who/what knows'],
])('in the text “%s” only paths are left: %s', (text, plain) => {
  expect(withPlainPaths(text)).toBe(plain)
})
