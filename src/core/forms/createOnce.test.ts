/*
 * Runs `createOnce` against a pretend server that can make a thing and still fail to answer. The
 * kept form carries what was sent from one `send` to the next, so the steps of the test build on
 * each other and their order matters.
 */
import { ApiError, postOnce } from '@/core/api/client'

import { createOnce } from './createOnce'

jest.mock('@/core/api/client', () => ({
  ...jest.requireActual<object>('@/core/api/client'),
  postOnce: jest.fn(),
}))

/** A server that makes everything, and then answers as told. */
function server() {
  const made: { title: string }[] = []
  const answers: (Error | null)[] = []
  jest.mocked(postOnce).mockImplementation(async (_path, body) => {
    // Each call takes the next planned answer; an empty queue means success.
    const failure = answers.shift()
    const isRefused = failure instanceof ApiError && failure.status === 400
    if (!isRefused) made.push(body as { title: string })
    await Promise.resolve()
    if (failure) throw failure
    return { id: `id ${made.length}` }
  })
  const own = jest.fn(async () =>
    made.map(({ title }, index) => ({ title, id: `id ${index + 1}` })),
  )
  const isIt = (one: { title: string }, sent: { title: string }) => one.title === sent.title
  const send = (title: string) =>
    createOnce({ form: 'event', path: '/adventures', own, isIt }, { title }).then(
      ({ id, from }) => `${id}: ${from.title}`,
    )
  return { made, answers, own, send }
}

test('a form makes one thing, also when its answer is lost or it is sent again too early', async () => {
  const { made, answers, own, send } = server()
  answers.push(new ApiError(0, 'NETWORK'))
  await expect(send('Hike')).rejects.toThrow('NETWORK')
  // The lost "Hike" is found through `own`, and with no `correct` given it is returned as it was
  // made.
  await expect(send('Longer hike')).resolves.toBe('id 1: Hike')

  // The second call waits for the first, then finds the same body already sent and looks up its
  // id.
  expect(await Promise.all([send('Run'), send('Run')])).toEqual(['id 2: Run', 'id 2: Run'])
  expect(made).toHaveLength(2)

  // What was refused isn't there, and what was made has nothing to do with what comes next.
  own.mockClear()
  answers.push(new ApiError(400, 'START_TOO_SOON'))
  await expect(send('Ride')).rejects.toThrow('START_TOO_SOON')
  await expect(send('Ride')).resolves.toBe('id 3: Ride')
  await expect(send('Swim')).resolves.toBe('id 4: Swim')
  // A refusal clears `sent`, and a finished body differs from the next one, so neither calls for a
  // lookup.
  expect(own).not.toHaveBeenCalled()
})
