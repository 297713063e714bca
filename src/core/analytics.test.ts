import { screenName } from './analytics'

test.each([
  ['/listing/3f2b8c1e-9a4d-4e6f-8b7a-1c2d3e4f5a6b', '/listing/:id'],
  ['/team/12345', '/team/:id'],
  ['/u/some_handle_longer_than_24_chars', '/u/:id'],
  ['/u/short_handle', '/u/short_handle'],
  ['/join/a1b2c3', '/join/:id'],
  ['', '/'],
])('the screen name of %s tells nobody apart: %s', (path, name) => {
  expect(screenName(path)).toBe(name)
})
