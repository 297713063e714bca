import { act, renderHook, waitFor } from '@testing-library/react-native'

import { keptForm } from './keptForms'
import { useKeptForm } from './useKeptForm'

test('what is sent once people have left its form is gone from it the next time', async () => {
  const start = { text: '', note: '' }
  const { result, unmount } = renderHook(() => useKeptForm('message 7', start))
  act(() => result.current[1]({ text: 'Hello', note: 'Later' }))
  const [, change] = result.current
  unmount()
  expect(await keptForm('message 7')).toMatchObject({ typed: { text: 'Hello' } })
  change({ text: '' })
  await waitFor(async () =>
    expect(await keptForm('message 7')).toMatchObject({ typed: { text: '', note: 'Later' } }),
  )
})
