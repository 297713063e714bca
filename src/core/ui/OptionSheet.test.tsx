import { fireEvent, render, screen } from '@testing-library/react-native'

import { Phone } from '@test/Phone'

import { OptionSheet } from './OptionSheet'

test('a choice closes the sheet first, then reports its key', () => {
  const calls: string[] = []
  render(
    <OptionSheet
      visible
      title="Report this post"
      options={[
        { key: 'spam', label: 'Spam' },
        { key: 'rude', label: 'Rude or hurtful' },
      ]}
      onPick={(key) => calls.push(key)}
      onClose={() => calls.push('closed')}
    />,
    { wrapper: Phone },
  )
  fireEvent.press(screen.getByRole('button', { name: 'Rude or hurtful' }))
  expect(calls).toEqual(['closed', 'rude'])
  fireEvent.press(screen.getByRole('button', { name: 'Cancel' }))
  fireEvent.press(screen.getByRole('button', { name: 'Close' }))
  expect(calls).toEqual(['closed', 'rude', 'closed', 'closed'])
})
