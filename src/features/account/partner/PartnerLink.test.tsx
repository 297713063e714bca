import * as WebBrowser from 'expo-web-browser'

import { fireEvent, openApp, screen, waitFor } from '@test/openApp'

import { PartnerLink } from './PartnerLink'

test.each([
  ['venueManager', 'Amani Insurance Brokers', 'Open the partner portal', /\/partner$/],
  ['renter', 'ZUVO partners', 'Partner with ZUVO', /\/for-business#talk$/],
] as const)('%s finds the way in: %s', async (as, title, button, address) => {
  const open = jest.spyOn(WebBrowser, 'openBrowserAsync')
  await openApp('/partner', { routes: { partner: PartnerLink }, as })
  expect(await screen.findByRole('heading', { name: title })).toBeOnTheScreen()
  fireEvent.press(screen.getByRole('button', { name: button }))
  await waitFor(() =>
    expect(open).toHaveBeenCalledWith(expect.stringMatching(address), expect.anything()),
  )
})
