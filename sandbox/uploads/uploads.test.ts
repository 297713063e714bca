import { personId, type Role } from '../people/seed'
import { createSandbox } from '../sandbox'

type Target = { upload_url: string; fields: Record<string, string>; public_id: string }

const PICTURE = new Uint8Array([0xff, 0xd8, 0xff, 0xe0])

const sandbox = createSandbox()

function call(method: string, path: string, { as, body }: { as?: Role; body?: unknown } = {}) {
  const person = as && sandbox.world.people.get(personId(as))
  return sandbox.fetch(
    new Request(`http://sandbox/v1/${path}`, {
      method,
      headers: person ? { authorization: `Bearer ${sandbox.tokenOf(person)}` } : {},
      body: body === undefined || body instanceof FormData ? body : JSON.stringify(body),
    }),
  )
}

const targetFor = async (as: Role) =>
  (await (await call('POST', 'users/me/avatar/upload-target', { as })).json()) as Target

function upload({ upload_url, fields }: Target, file: Blob | string = new Blob([PICTURE])) {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.append(name, value)
  if (typeof file === 'string') form.append('file', file)
  else form.append('file', file, 'photo.jpg')
  return call('POST', upload_url, { body: form })
}

it('stores a picture that comes with signed fields alone, and serves it to everyone', async () => {
  const target = await targetFor('renter')
  expect((await upload(target)).ok).toBe(true)
  const { public_id } = target
  expect((await call('PUT', 'users/me/avatar', { as: 'renter', body: { public_id } })).ok).toBe(
    true,
  )

  const me = (await (await call('GET', 'users/me', { as: 'renter' })).json()) as {
    avatar_url: string
  }
  const picture = await call('GET', me.avatar_url)
  expect(picture.headers.get('content-type')).toBe('image/jpeg')
  expect(new Uint8Array(await picture.arrayBuffer())).toEqual(PICTURE)
})

it('refuses a forged target and whatever is no picture', async () => {
  const target = await targetFor('renter')
  const forged = { ...target.fields, public_id: `avatars/${personId('owner')}/1` }
  expect((await upload({ ...target, fields: forged })).status).toBe(403)
  expect((await upload(target, '[object Object]')).status).toBe(400)
})

it('registers no picture that never arrived, or that is somebody else’s', async () => {
  const register = async ({ public_id }: Target) =>
    (await call('PUT', 'users/me/avatar', { as: 'renter', body: { public_id } })).json()
  const refusal = expect.objectContaining({ error: 'PHOTO_NOT_UPLOADED' })

  expect(await register(await targetFor('renter'))).toEqual(refusal)
  const others = await targetFor('owner')
  await upload(others)
  expect(await register(others)).toEqual(refusal)
})
