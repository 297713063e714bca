import { renderHook } from '@testing-library/react-native'

import { ApiError } from '@/core/api/client'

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

test('what the server refuses a second time has arrived, if no answer came to the first', async () => {
  const { result } = renderHook(useSendOnce)
  const answers = [
    new ApiError(409, 'TAKEN'),
    new ApiError(0, 'NETWORK'),
    new ApiError(409, 'TAKEN'),
  ]
  const press = () =>
    result.current({
      what: 'seat 7',
      send: async () => {
        throw answers.shift()
      },
      twice: ['TAKEN'],
    })
  await expect(press()).rejects.toThrow('TAKEN')
  await expect(press()).rejects.toThrow('NETWORK')
  await expect(press()).resolves.toBeNull()
})
