import { ApiError } from '@/core/api/client'
import { API_URL } from '@/core/api/config'

import {
  uploadAvatar,
  uploadKycPhoto,
  uploadListingDocument,
  uploadListingPhoto,
  uploadWallPhoto,
} from './uploads'

type Reply = { status?: number; json?: unknown }

const STORE = 'https://store.example/in'
const picture = { uri: 'file:///picked.heic', width: 4000, height: 3000 }

/** Answers by address and notes what was asked, as "METHOD address". */
function serve(replies: Record<string, Reply | 'unreachable'>) {
  const asked: { what: string; headers: Headers; body: ArrayBuffer; request: Request }[] = []
  globalThis.fetch = async (input, init) => {
    const request = new Request(input as RequestInfo, init)
    const what = `${request.method} ${request.url.replace(API_URL, '')}`
    asked.push({
      what,
      headers: request.headers,
      request: request.clone(),
      body: await request.arrayBuffer(),
    })
    const reply = replies[what]
    if (!reply || reply === 'unreachable') throw new TypeError(`No answer from ${what}`)
    return new Response(reply.json === undefined ? null : JSON.stringify(reply.json), {
      status: reply.status ?? 200,
    })
  }
  return asked
}

const target = (upload_url = STORE, fields = {}) => ({
  json: { upload_url, fields, public_id: 'pic-1' },
})

const textOf = (body: ArrayBuffer) => new TextDecoder().decode(body)

test('a picture goes to its target as a small JPEG, after the fields, with no header of ours', async () => {
  const asked = serve({
    'POST /wall/photos/upload-target': target(STORE, { timestamp: 17, signature: 'abc' }),
    [`POST ${STORE}`]: { status: 204 },
  })

  const onProgress = jest.fn()
  await expect(uploadWallPhoto({ ...picture, onProgress })).resolves.toBe('pic-1')
  expect(onProgress).toHaveBeenCalledWith(0.5)

  const sent = asked[1]
  // The types are those of the phone's form, which can't be listed.
  const form = [...((await sent?.request.formData()) as unknown as Iterable<[string, unknown]>)]
  expect(form.map(([name]) => name)).toEqual(['timestamp', 'signature', 'file'])
  expect(form.slice(0, 2).map(([, value]) => value)).toEqual(['17', 'abc'])
  const file = form[2]?.[1] as File
  expect(file.name).toBe('photo.jpg')
  expect(await file.text()).toContain(
    JSON.stringify({ from: picture.uri, size: { width: 1600 }, format: 'jpeg', compress: 0.8 }),
  )
  expect([...(sent?.headers.keys() ?? [])]).toEqual(['content-type'])
})

test.each([
  ['landscape', { width: 4000, height: 3000 }, { width: 1600 }],
  ['portrait', { width: 3000, height: 4000 }, { height: 1600 }],
  ['square', { width: 2000, height: 2000 }, { width: 1600 }],
  ['small enough', { width: 1600, height: 900 }, {}],
  ['of unknown size', {}, {}],
])('only the longer side of a picture is set: %s', async (_, size, resized) => {
  const asked = serve({
    'POST /kyc/k%2F1/upload-target': target(),
    [`POST ${STORE}`]: {},
  })
  await uploadKycPhoto('k/1', { uri: 'file:///a', ...size })
  expect(textOf(asked[1]?.body ?? new ArrayBuffer(0))).toContain(
    `"size":${JSON.stringify(resized)}`,
  )
})

test.each([
  [STORE, STORE],
  ['uploads/7', '/uploads/7'],
  ['HTTPS://store.example/in', '/HTTPS://store.example/in'],
])('a target at %s is found', async (uploadUrl, address) => {
  const asked = serve({ 'POST /wall/photos/upload-target': target(uploadUrl) })
  await expect(uploadWallPhoto(picture)).rejects.toMatchObject({ status: 0, code: 'NETWORK' })
  expect(asked[1]?.what).toBe(`POST ${address}`)
})

test('what was uploaded is registered, and the reply handed on where there is one', async () => {
  const asked = serve({
    'POST /listings/l1/images/upload-target': target(),
    'POST /listings/l1/documents/upload-target': target(),
    'POST /users/me/avatar/upload-target': target(),
    [`POST ${STORE}`]: {},
    'POST /listings/l1/images': { json: ['photo'] },
    'POST /listings/l1/documents': { json: ['paper'] },
    'PUT /users/me/avatar': { json: { ok: true } },
  })

  await expect(uploadListingPhoto('l1', picture)).resolves.toEqual(['photo'])
  await expect(uploadListingDocument('l1', 'permit', picture)).resolves.toEqual(['paper'])
  await expect(uploadAvatar(picture)).resolves.toBeUndefined()

  expect([2, 5, 8].map((index) => textOf(asked[index]?.body ?? new ArrayBuffer(0)))).toEqual([
    '{"public_id":"pic-1"}',
    '{"kind":"permit","public_id":"pic-1"}',
    '{"public_id":"pic-1"}',
  ])
})

test('a picture that the store refuses is not registered', async () => {
  const asked = serve({
    'POST /listings/l1/images/upload-target': target(),
    [`POST ${STORE}`]: { status: 403 },
  })
  await expect(uploadListingPhoto('l1', picture)).rejects.toMatchObject({
    status: 403,
    code: 'PHOTO_UPLOAD_FAILED',
  })
  expect(asked).toHaveLength(2)
})

test.each([
  ['images', 'unreachable', () => uploadListingPhoto('l1', picture)],
  ['documents', { status: 502 }, () => uploadListingDocument('l1', 'permit', picture)],
] as const)(
  'when the answer got lost, %s are registered again, not uploaded again',
  async (name, lost, send) => {
    const path = `POST /listings/l1/${name}`
    const replies: Parameters<typeof serve>[0] = {
      [`${path}/upload-target`]: target(),
      [`POST ${STORE}`]: {},
      [path]: lost,
    }
    const asked = serve(replies)
    await expect(send()).rejects.toThrow(ApiError)
    replies[path] = { json: ['photo'] }
    await expect(send()).resolves.toEqual(['photo'])
    expect(asked).toHaveLength(4)
    // The same picture may be wanted once more.
    await send()
    expect(asked).toHaveLength(7)
  },
)

test('a line on which nothing moves for a minute is given up', async () => {
  jest.useFakeTimers()
  serve({ 'POST /wall/photos/upload-target': target() })
  const { fetch } = globalThis
  globalThis.fetch = (input, init) => (input === STORE ? new Promise(() => {}) : fetch(input, init))
  const outcome = expect(uploadWallPhoto(picture)).rejects.toMatchObject({ code: 'NETWORK' })
  await jest.advanceTimersByTimeAsync(60_000)
  await outcome
})
