import type { KycStatus } from '@/core/api/records/identity'
import { DAY_MS, KYC_PHOTO_SLOTS } from '@/rules'

import { openSandbox } from '../testClient'
import { reviewId, reviewLicence } from './checks'

type Target = { fields: { public_id: string; signature: string }; public_id: string }

function openIdentity() {
  const sandbox = openSandbox()
  const app = sandbox.appOf('newcomer')
  const person = sandbox.personOf('newcomer')
  const status = () => app<KycStatus>('GET', '/kyc/status')
  const start = (more: object = {}) =>
    app<{ url: string }>('POST', '/kyc/start', { id_type: 'PASSPORT', consent: true, ...more })

  const photo = async (path: string) => {
    const { fields, public_id } = await app<Target>('POST', `${path}/upload-target`)
    const form = new FormData()
    Object.entries(fields).forEach(([name, value]) => form.append(name, value))
    form.append('file', new Blob(['photo']), 'photo.jpg')
    await sandbox.fetch(new Request('http://sandbox/v1/uploads', { method: 'POST', body: form }))
    return public_id
  }
  const sendPhotos = async () => {
    await start()
    const { id } = await status()
    const path = `/kyc/${id}`
    for (const slot of KYC_PHOTO_SLOTS) {
      await app('POST', `${path}/photo`, { slot, public_id: await photo(path) })
    }
    await app('POST', `${path}/submit`, {})
  }
  return { sandbox, app, person, status, start, photo, sendPhotos }
}

test('an ID is looked at by people, three times a day at most, and then the licence', async () => {
  const { sandbox, app, person, status, start, photo, sendPhotos } = openIdentity()
  await expect(start({ consent: false })).rejects.toThrow('KYC_CONSENT_REQUIRED')
  for (let attempt = 0; attempt < 3; attempt++) {
    await sendPhotos()
    expect(await status()).toMatchObject({ status: 'pending', needsReview: true })
    reviewId(sandbox, person, 'BLURRY')
  }
  expect(await status()).toMatchObject({
    status: 'failed',
    rejectMessage: expect.stringMatching(/blurry/),
  })
  await expect(start()).rejects.toThrow('KYC_ATTEMPTS')

  sandbox.pass(DAY_MS)
  await sendPhotos()
  reviewId(sandbox, person)
  expect(await status()).toMatchObject({ status: 'verified', licenceStatus: 'none' })
  await app('POST', '/kyc/licence', { public_id: await photo('/kyc/licence') })
  reviewLicence(sandbox, person, true)
  expect(person.record).toMatchObject({ kyc_status: 'verified', licence_status: 'verified' })
})

test('a partner’s page leads only back to the app', async () => {
  const { sandbox, status, start } = openIdentity()
  sandbox.world.controls.idByPartner = true
  await expect(start({ redirect_url: 'https://example.com/kyc-done' })).rejects.toThrow(
    'REDIRECT_NOT_ALLOWED',
  )
  const { url } = await start({ redirect_url: 'zuvo://kyc-done' })
  expect(await status()).toMatchObject({ status: 'none' })
  const body = JSON.stringify({ finding: 'match' })
  await sandbox.fetch(new Request(url, { method: 'POST', body }))
  expect(await status()).toMatchObject({ status: 'pending', needsReview: false })
  sandbox.pass(5000)
  expect(await status()).toMatchObject({ status: 'verified' })
})
