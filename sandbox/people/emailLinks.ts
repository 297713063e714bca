import { Hono } from 'hono'

import { DAY_MS, EMAIL_LINK_MS, EMAIL_LINKS_PER_HOUR, HOUR_MS } from '@/rules'

import { newId } from '../ids'
import { kept } from '../kept'
import { tellApps } from '../notifications/push'
import { appLinkPage } from '../page/appLinkPage'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { releaseEmail } from './people'

/* Mails whose link shows that an address is somebody's own. */

type EmailLink = { token: string; personId: string; email: string; at: number }

const linksOf = kept((): EmailLink[] => [])

/** Sends them a link to confirm the address that they have given. */
export function mailLink(world: World, { id: personId, email, record }: Person) {
  if (!email || record.email_verified) return
  const at = world.now()
  const token = newId()
  linksOf(world).push({ token, personId, email, at })
  world.sent.push({
    id: newId(),
    at,
    kind: 'mail',
    to: email,
    text: `Confirm your email address for ZUVO. The link works for ${EMAIL_LINK_MS / DAY_MS} days.`,
    link: `/confirm-email/${token}`,
  })
}

export function mailLinkAgain(world: World, person: Person) {
  const sent = linksOf(world).filter(
    ({ personId, at }) => personId === person.id && at > world.now() - HOUR_MS,
  )
  if (sent.length >= EMAIL_LINKS_PER_HOUR) refuse(429, 'EMAIL_RESEND_LIMIT')
  mailLink(world, person)
}

/** Gives whether the link still shows whose the address is. */
function confirm(sandbox: Sandbox, token: string): boolean {
  const { world } = sandbox
  const link = linksOf(world).find((one) => one.token === token)
  const person = world.people.get(link?.personId ?? '')
  if (!link || !person || person.email !== link.email) return false
  if (person.record.email_verified) return true
  if (world.now() >= link.at + EMAIL_LINK_MS) return false
  releaseEmail(world, link.email, person)
  person.record.email_verified = true
  tellApps(sandbox, person.id, '/me')
  return true
}

/** Where the mails lead. */
export const emailPages = (sandbox: Sandbox) =>
  new Hono().get('/confirm-email/:token', (c) => {
    const isConfirmed = confirm(sandbox, c.req.param('token'))
    const page = isConfirmed
      ? {
          title: 'Your email is confirmed',
          note: 'You can sign in with it, and receipts go there.',
        }
      : {
          title: 'This link no longer works',
          note: 'Open your profile in ZUVO to get a new one.',
        }
    return c.html(appLinkPage({ ...page, path: 'me' }), isConfirmed ? 200 : 410)
  })
