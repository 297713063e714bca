import type { ReviewChecks } from '@/core/api/records/listing'
import { createSandbox, openApp, screen } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { ReviewChecklist } from './ReviewChecklist'

const PHOTOS = { code: 'PHOTOS', title: 'At least 4 photos', fix: 'Add 1 more.' } as const
const PERMIT = {
  code: 'DOCUMENT',
  document: 'business_permit',
  documentStatus: 'pending',
  title: 'Business permit',
  fix: 'ZUVO is checking it.',
} as const

/** The box of a place that was sent back for its photos and its permit. */
async function openBox(permitIsFine: boolean) {
  const review: ReviewChecks = {
    status: 'rejected',
    ready: permitIsFine,
    checks: [
      { ...PHOTOS, ok: true },
      { ...PERMIT, ok: permitIsFine },
    ],
    sentBack: {
      at: '2027-02-03T09:00:00Z',
      reasons: [PHOTOS, { ...PERMIT, code: 'DOCUMENT:business_permit' }],
      note: 'Nearly there.',
    },
  }
  const sandbox = createSandbox()
  const sent: string[] = []
  const answering = {
    ...sandbox,
    fetch: async (request: Request) => {
      if (!request.url.includes('/listings/l1/')) return sandbox.fetch(request)
      sent.push(request.method)
      return request.method === 'GET'
        ? Response.json(review)
        : Response.json({ error: 'REVIEW_CHECKS_FAILED' }, { status: 409 })
    },
  }
  const Box = () => <ReviewChecklist listingId="l1" status="rejected" />
  await openApp('/box', { routes: { box: Box }, sandbox: answering, as: 'owner' })
  return sent
}

test('what is mended is ticked off, and the rest keeps the place from going back', async () => {
  await openBox(false)
  await see('ZUVO SENT THIS BACK · Wed, 3 Feb')
  expect(screen.getAllByText('Fixed')).toHaveLength(1)
  await see('Still needed before it can go back: Business permit.')
  expect(await button('Fix the items above first')).toBeDisabled()
})

test('a refusal says why, and the box stays', async () => {
  const sent = await openBox(true)
  await press('Send for review again')
  await see(/A few things still need fixing/)
  await see('Nearly there.')
  expect(sent.filter((method) => method === 'POST')).toHaveLength(1)
})

test('a place that only lacks its owner’s ID leads to the check', async () => {
  const review: ReviewChecks = {
    status: 'pending_review',
    ready: true,
    sentBack: null,
    checks: [{ ...PHOTOS, ok: true }],
  }
  const sandbox = createSandbox()
  const fetch = async (request: Request) =>
    request.url.includes('/listings/l1/') ? Response.json(review) : sandbox.fetch(request)
  const Box = () => <ReviewChecklist listingId="l1" status="pending_review" identity="none" />
  const routes = { box: Box, kyc: standIn('ID check') }
  await openApp('/box', { routes, sandbox: { ...sandbox, fetch }, as: 'newcomer' })
  await see('BEFORE ZUVO CAN APPROVE')
  expect(screen.queryByText(/Everything needed is in/)).toBeNull()
  await press('Verify my ID →')
  await see('ID check')
})
