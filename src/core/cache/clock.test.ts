import { AppState } from 'react-native'

import { HOUR_MS } from '@/rules'

import { createQueryClient, followAppState } from './queryClient'
import { readAgain } from './readAgain'

afterEach(() => void jest.useRealTimers())

test('after the phone’s clock was set back, what it knows from before isn’t taken for new', async () => {
  jest.useFakeTimers()
  const client = createQueryClient()
  const ask = jest.fn(async () => 'paid')
  const query = { queryKey: ['booking', 'b1'] as const, queryFn: ask }
  await client.fetchQuery(query)
  jest.setSystemTime(Date.now() - HOUR_MS)
  await readAgain(client, query)
  expect(ask).toHaveBeenCalledTimes(2)

  followAppState(client)
  jest.setSystemTime(Date.now() - HOUR_MS)
  jest.mocked(AppState.addEventListener).mock.lastCall?.[1]('active')
  await client.fetchQuery(query)
  expect(ask).toHaveBeenCalledTimes(3)
})
