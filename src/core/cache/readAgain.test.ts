import { QueryClient } from '@tanstack/react-query'

import { readAgain } from './readAgain'

test('whoever reads again while another does hears the new answer, not the one known before', async () => {
  const client = new QueryClient()
  const queryKey = ['kit'] as const
  client.setQueryData(queryKey, 'unpaid')
  let answer = (_: string) => {}
  const queryFn = () => new Promise<string>((resolve) => (answer = resolve))

  const first = readAgain(client, { queryKey, queryFn })
  await new Promise(process.nextTick)
  const second = readAgain(client, { queryKey, queryFn })
  await new Promise(process.nextTick)
  answer('paid')
  expect(await Promise.all([first, second])).toEqual(['paid', 'paid'])
  client.clear()
})
