import { Linking } from 'react-native'

import { openLink, openTypedLink } from './links'

const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(true)
beforeEach(() => open.mockClear())

test.each([
  // link, opens as the app's own, opens as typed by another person
  ['https://drive.example/a', true, true],
  ['HTTP://example.com', true, true],
  ['tel:999', true, false],
  ['whatsapp://send?text=a', true, false],
  ['javascript:alert(1)', false, false],
  ['intent://scan#Intent;end', false, false],
  ['file:///etc/hosts', false, false],
  ['example.com', false, false],
])('%s: our own %s, typed %s', async (link, own, typed) => {
  await openLink(link).catch(() => {})
  expect(open).toHaveBeenCalledTimes(own ? 1 : 0)
  open.mockClear()
  await openTypedLink(link).catch(() => {})
  expect(open).toHaveBeenCalledTimes(typed ? 1 : 0)
})
