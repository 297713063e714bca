import { QueryClient, QueryClientProvider, useQuery } from '@tanstack/react-query'
import { act, render, renderHook, screen, waitFor } from '@testing-library/react-native'
import type { ReactNode } from 'react'

import { ApiError } from '@/core/api/client'
import { ToastHost } from '@/core/ui/toast'
import { Phone } from '@test/Phone'

import { useChange } from './useChange'

/** An open screen that shows a booking, and can cancel it. */
async function openScreen() {
  const client = new QueryClient()
  let status = 'confirmed'
  const read = jest.fn(async () => status)
  const within = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  )
  const { result, unmount } = renderHook(
    () => ({
      shown: useQuery({ queryKey: ['booking', 'b1'], queryFn: read }).data,
      ...useChange('booking', 'b1'),
    }),
    { wrapper: within },
  )
  await waitFor(() => expect(result.current.shown).toBe('confirmed'))
  const cancel = async () => void (status = 'cancelled')
  const close = () => {
    unmount()
    client.clear()
  }
  const known = () => client.getQueryData(['booking', 'b1'])
  return { result, read, known, cancel, close }
}

test('a change has ended once it is to be seen', async () => {
  const { result, known, cancel, close } = await openScreen()
  const seen: unknown[] = []
  await act(() => result.current.change(cancel, () => seen.push(known())))
  expect(seen).toEqual(['cancelled'])
  close()
})

test('a lost answer is told at once, and what the server did is shown when it can be read', async () => {
  const { result, read, cancel, close } = await openScreen()
  let answer = () => {}
  read.mockImplementationOnce(() => new Promise((resolve) => (answer = () => resolve('cancelled'))))
  const after = jest.fn()
  await act(() =>
    result.current.change(async () => {
      await cancel()
      throw new ApiError(0, 'NETWORK')
    }, after),
  )
  expect(result.current).toMatchObject({ busy: false, shown: 'confirmed' })
  expect(result.current.error).toMatch(/connection/)
  act(() => answer())
  await waitFor(() => expect(result.current.shown).toBe('cancelled'))
  expect(after).not.toHaveBeenCalled()
  close()
})

test.each([
  ['isn’t told again of what an earlier try may have done', ['lost', 'refused'], false],
  ['is told when what was pressed goes with it', ['refused'], true],
] as const)('a refusal %s', async (_, answers, isTold) => {
  const { result, close } = await openScreen()
  render(<ToastHost />, { wrapper: Phone })
  for (const answer of answers) {
    await act(() =>
      result.current.change(async () => {
        throw answer === 'lost' ? new ApiError(0, 'NETWORK') : new ApiError(409, 'NOT_CANCELLABLE')
      }),
    )
  }
  expect(result.current.error).toBe('This booking can no longer be cancelled.')
  act(close)
  expect(screen.queryAllByText(/can no longer be cancelled/)).toHaveLength(isTold ? 1 : 0)
})
