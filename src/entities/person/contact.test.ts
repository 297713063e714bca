import { isContact } from './contact'

test.each([
  ['maina@example', false],
  ['joe maina@example.com', false],
  ['0722000111@', false],
  [' maina@example.com ', true],
  ['0722 0001', false],
  ['722 000-111', true],
])('%j reaches somebody: %s', (typed, reaches) => {
  expect(isContact(typed)).toBe(reaches)
})
