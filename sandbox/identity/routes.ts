import { Hono, type Context } from 'hono'

import { KYC_REJECT_REASONS, type KycRejectReason } from '@/rules'

import { bodyOf } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { uploadTarget } from '../uploads/uploads'
import {
  cancelCheck,
  checkOf,
  checksOf,
  FINDINGS,
  photoTarget,
  reviewId,
  reviewLicence,
  savePhoto,
  sendForReview,
  sendLicence,
  sendToPartner,
  startCheck,
  statusOf,
} from './checks'
import { partnerPage } from './partnerPage'

/** Who people are, and whether they may drive. */
export const identityRoutes = ({ world, caller }: Sandbox) => {
  const asked = (c: Context) => checkOf(world, caller(c), c.req.param('id') ?? '')
  return new Hono()
    .get('/kyc/status', (c) => c.json(statusOf(world, caller(c))))
    .post('/kyc/start', async (c) => {
      const { id, redirectUrl } = startCheck(world, caller(c), await bodyOf(c))
      if (!redirectUrl) return c.body(null, 204)
      return c.json({ url: new URL(`/sandbox/id-check/${id}`, c.req.url).href })
    })
    .post('/kyc/licence/upload-target', (c) => c.json(uploadTarget(`kyc/licence/${caller(c).id}`)))
    .post('/kyc/licence', async (c) => {
      sendLicence(world, caller(c), (await bodyOf(c)).public_id)
      return c.body(null, 204)
    })
    .post('/kyc/:id/upload-target', (c) => c.json(photoTarget(asked(c))))
    .post('/kyc/:id/photo', async (c) => {
      const { slot, public_id } = await bodyOf(c)
      savePhoto(world, asked(c), slot, public_id)
      return c.body(null, 204)
    })
    .post('/kyc/:id/submit', async (c) => {
      sendForReview(world, asked(c), caller(c), await bodyOf(c))
      return c.body(null, 204)
    })
    .post('/kyc/:id/cancel', (c) => {
      cancelCheck(asked(c))
      return c.body(null, 204)
    })
}

/** The partner's page, and the decisions of whoever plays ZUVO's reviewers. */
export const identityPageRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  const personIn = (c: Context) =>
    world.people.get(c.req.param('person') ?? '') ?? refuse(404, 'NOT_FOUND')
  const partnersCheck = (c: Context) =>
    checksOf(world).find(({ id, redirectUrl }) => id === c.req.param('id') && redirectUrl) ??
    refuse(404, 'NOT_FOUND')

  return (
    new Hono()
      .get('/sandbox/id-check/:id', (c) => c.html(partnerPage(partnersCheck(c))))
      .post('/sandbox/id-check/:id', async (c) => {
        const { finding } = await bodyOf(c)
        const known = FINDINGS.find((one) => one === finding)
        const check = partnersCheck(c)
        if (check.state !== 'open') return refuse(409, 'KYC_NOT_OPEN')
        sendToPartner(world, check, known ?? refuse(400, 'VALIDATION_FAILED', { field: 'finding' }))
        return c.body(null, 204)
      })
      // {"reason": "BLURRY"} turns it down; without a reason it is fine.
      .post('/sandbox/identity/:person', async (c) => {
        const { reason } = await bodyOf(c)
        if (reason !== undefined && !Object.hasOwn(KYC_REJECT_REASONS, String(reason))) {
          refuse(400, 'VALIDATION_FAILED', { field: 'reason' })
        }
        reviewId(sandbox, personIn(c), reason as KycRejectReason | undefined)
        return c.body(null, 204)
      })
      // {"fine": false} asks for another photo.
      .post('/sandbox/licence/:person', async (c) => {
        reviewLicence(sandbox, personIn(c), (await bodyOf(c)).fine !== false)
        return c.body(null, 204)
      })
  )
}
