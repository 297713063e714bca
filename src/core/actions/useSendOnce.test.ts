import { act, renderHook, waitFor } from '@testing-library/react-native'

import { ApiError } from '@/core/api/client'
import { endWish, openWish, type Wish } from '@/core/api/wishes'

import { useSendOnce } from './useSendOnce'

/** A server with a line to it that can be cut before or after it has heard something. */
function openLine() {
  const arrived: string[] = []
  const { result } = renderHook(useSendOnce)
  let cut: 'before' | 'after' | 'refuses' | undefined
  const press = (text: string, line?: typeof cut) => {
    cut = line
    const known = arrived.length
    return result.current({
      what: { text },
      send: async () => {
        if (cut === 'refuses') throw new ApiError(409, 'DISPUTE_CLOSED')
        if (cut !== 'before') arrived.push(text)
        if (cut) throw new ApiError(0, 'NETWORK')
      },
      find: async () => {
        if (cut) throw new ApiError(0, 'NETWORK')
        return arrived.length > known
      },
    })
  }
  return { press, arrived }
}

test('what arrived without an answer isn’t sent again', async () => {
  const { press, arrived } = openLine()
  await expect(press('Hello', 'after')).rejects.toThrow('NETWORK')
  await press('Hello')
  expect(arrived).toEqual(['Hello'])
  await press('Hello')
  expect(arrived).toEqual(['Hello', 'Hello'])
})

test.each(['before', 'refuses'] as const)('what never arrived is (%s)', async (line) => {
  const { press, arrived } = openLine()
  await expect(press('Hello', line)).rejects.toThrow()
  await press('Hello')
  expect(arrived).toEqual(['Hello'])
})

test.each(['before', 'after'])(
  'what the page has shown %s its answer got lost is sent again',
  async (when) => {
    const arrived: string[] = []
    let isCut = true
    const { result } = renderHook(() => useSendOnce('message 7'))
    const press = () => {
      const known = arrived.length
      return result.current({
        what: 'Yes',
        send: async () => {
          arrived.push('Yes')
          if (isCut && when === 'before') await endWish('message 7')
          if (isCut) throw new ApiError(0, 'NETWORK')
        },
        find: async () => !isCut && arrived.length > known,
      })
    }
    await expect(press()).rejects.toThrow('NETWORK')
    if (when === 'after') await endWish('message 7')
    isCut = false
    await press()
    expect(arrived).toEqual(['Yes', 'Yes'])
  },
)

test.each([
  ['with a name knows it again', 'match 7', 1],
  ['without one doesn’t', undefined, 2],
])('a form %s after it was left before the answer', async (_, place, keys) => {
  const sent: Wish[] = []
  let answer = () => {}
  const open = () => renderHook(() => useSendOnce(place))
  const press = ({ result }: ReturnType<typeof open>, isLate: boolean) =>
    result.current({
      what: 'Simba',
      send: async (wish) => {
        sent.push(wish)
        keysSent.add((await openWish(String(wish.place), wish.what)).key)
        if (isLate) await new Promise<void>((resolve) => (answer = resolve))
        return 'made'
      },
    })
  const keysSent = new Set<string>()
  const first = open()
  const sending = press(first, true)
  await waitFor(() => expect(sent).toHaveLength(1))
  first.unmount()
  await act(async () => answer())
  await sending
  await press(open(), false)
  expect(keysSent.size).toBe(keys)
})
