import type { Context } from 'hono'

import type { Device } from '@/core/api/records/user'

import { iso } from '../http'
import { newId } from '../ids'
import { kept } from '../kept'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import { readToken } from './signIns'

/* The phones and browsers on which people use their accounts. */

type StoredDevice = {
  id: string
  /** What the app calls itself there. */
  key: string
  /** The sign-in by which it was last used, and the one for which its owner took it off the list. */
  signIn: number
  forgotten?: number
  label: string
  firstSeenAt: number
  lastSeenAt: number
}

const devicesOf = kept(() => new Map<string, StoredDevice[]>())

const listed = (world: World, { id }: Person) =>
  (devicesOf(world).get(id) ?? []).filter(({ signIn, forgotten }) => signIn !== forgotten)

const SYSTEMS = ['Android', 'iPhone', 'Windows', 'Mac', 'Linux']
const BROWSERS = ['Firefox', 'Edg', 'Chrome', 'Safari']

/** "Chrome on Linux", or "Android phone" for the app itself. */
function labelOf(agent = '') {
  const system = SYSTEMS.find((name) => agent.includes(name)) ?? 'Android'
  const browser = BROWSERS.find((name) => agent.includes(name))
  return browser ? `${browser === 'Edg' ? 'Edge' : browser} on ${system}` : `${system} phone`
}

const keyIn = (c: Context) => c.req.header('x-zuvo-device')
const signInOf = (c: Context) =>
  readToken(c.req.header('authorization')?.replace(/^Bearer /, ''))?.signIn ?? 0

/** Notes where a call comes from. Whoever uses a phone for the first time is told by mail. */
export function noteDevice(world: World, person: Person, c: Context) {
  const key = keyIn(c)
  if (!key) return
  const signIn = signInOf(c)
  const now = world.now()
  const all = devicesOf(world).get(person.id) ?? []
  devicesOf(world).set(person.id, all)
  const known = all.find((device) => device.key === key)
  const isBack = known?.forgotten !== undefined && known.forgotten !== signIn
  if (known && !isBack) {
    Object.assign(known, { signIn, lastSeenAt: now })
    return
  }
  const device = { id: newId(), key, signIn, label: labelOf(c.req.header('user-agent')) }
  const isFirst = all.length === 0
  devicesOf(world).set(person.id, [
    ...all.filter((one) => one !== known),
    { ...device, firstSeenAt: now, lastSeenAt: now },
  ])
  if (isFirst || !person.email) return
  world.sent.push({
    id: newId(),
    at: now,
    kind: 'mail',
    to: person.email,
    text: `New sign-in to your ZUVO account: ${device.label}. If it wasn’t you, reset your password.`,
    link: '/signin',
  })
}

/** The one in hand first, then those used last. */
export function devicesFor(world: World, person: Person, c: Context): Device[] {
  const isCurrent = ({ key }: StoredDevice) => key === keyIn(c)
  return listed(world, person)
    .sort(
      (one, other) =>
        Number(isCurrent(other)) - Number(isCurrent(one)) || other.lastSeenAt - one.lastSeenAt,
    )
    .map((device) => ({
      id: device.id,
      label: device.label,
      current: isCurrent(device),
      firstSeenAt: iso(device.firstSeenAt),
      lastSeenAt: iso(device.lastSeenAt),
    }))
}

/** It comes back with the next sign-in there. */
export function forgetDevice(world: World, person: Person, c: Context, id: string) {
  const device = listed(world, person).find((one) => one.id === id)
  if (!device) return
  if (device.key === keyIn(c)) refuse(409, 'DEVICE_IN_USE')
  device.forgotten = device.signIn
}

export const forgetDevices = (world: World, { id }: Person) => void devicesOf(world).delete(id)
