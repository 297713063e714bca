import { Hono } from 'hono'

import type { DeletionCheck } from '@/core/api/records/user'
import {
  DELETE_CONFIRM_WORD,
  DELETION_BLOCKER_TEXT,
  DELETION_BLOCKERS,
  DELETION_SUMMARY,
  type DeletionBlocker,
} from '@/rules'

import { bodyOf } from '../http'
import { day } from '../page/layout'
import { balanceOf } from '../payments/wallet'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { closeAccount } from './closing'

/** What has to be settled before an account is deleted; in words where no rule has them. */
export type Obstacle = DeletionBlocker | { code: string; text: string }

/** Those of the rules first, in their order. */
export function blockersOf({ world, areas }: Sandbox, person: Person): DeletionCheck['blockers'] {
  const found = areas.flatMap(({ obstacles }) => obstacles?.(world, person) ?? [])
  return [
    ...DELETION_BLOCKERS.filter((code) => found.includes(code)).map((code) => ({
      code,
      text: DELETION_BLOCKER_TEXT[code],
    })),
    ...found.filter((one) => typeof one !== 'string'),
  ]
}

/** What goes with an account though it is paid for, as people read it before they leave. */
export const lostWith = (what: string, title: string, endsAt: number) =>
  `Your ${what} for ${title}, which runs until ${day.format(endsAt - 1)}`

/** Others go on reading of them in what they keep, under this name. */
export const DELETED_NAME = 'Deleted user'

function deletePerson(sandbox: Sandbox, person: Person) {
  // Nobody opens their wallet any more: what they have back now has to go to their M-Pesa.
  closeAccount(sandbox, person)
  for (const { forget } of sandbox.areas) forget?.(sandbox, person)
  const { record } = person
  Object.assign(person, { email: null, password: null, google: null, credit: [] })
  // Nobody else gets their handle.
  if (record.handle) person.formerHandles.push(record.handle)
  person.record = {
    full_name: DELETED_NAME,
    handle: null,
    teen: record.teen,
    wallet_balance_cents: record.wallet_balance_cents,
  }
}

export const deletionRoutes = (sandbox: Sandbox) =>
  new Hono()
    .get('/users/me/deletion', (c) => {
      const person = sandbox.caller(c)
      const { removed, kept } = DELETION_SUMMARY
      const lost = sandbox.areas.flatMap((area) => area.lost?.(sandbox.world, person) ?? [])
      return c.json({
        wallet_balance_cents: balanceOf(person),
        summary: { removed: [...removed, ...lost], kept: [...kept] },
        blockers: blockersOf(sandbox, person),
        needs_password: person.password !== null,
        confirm_word: DELETE_CONFIRM_WORD,
      } satisfies DeletionCheck)
    })
    .post('/users/me/delete', async (c) => {
      const person = sandbox.caller(c)
      const { confirm, password } = await bodyOf(c)
      if (String(confirm).trim().toUpperCase() !== DELETE_CONFIRM_WORD) {
        refuse(400, 'CONFIRM_WORD_REQUIRED')
      }
      if (person.password !== null && password !== person.password) {
        refuse(400, 'PASSWORD_INCORRECT')
      }
      if (blockersOf(sandbox, person).length > 0) refuse(409, 'ACCOUNT_HAS_OPEN_ITEMS')
      deletePerson(sandbox, person)
      return c.body(null, 204)
    })
