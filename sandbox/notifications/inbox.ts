import type { Notice } from '@/core/api/records/notice'

import { iso } from '../http'
import { kept } from '../kept'
import type { World } from '../world'

type StoredNotice = {
  id: string
  at: number
  title: string
  body?: string
  route?: string
  read: boolean
}

/** What each person has been told, the latest last. */
const inboxes = kept(() => new Map<string, StoredNotice[]>())

const inboxOf = (world: World, personId: string) => inboxes(world).get(personId) ?? []

const isConversation = (route = '') => route.startsWith('/chat/')

/** A conversation has one line, which tells what was said last. */
export function keepNotice(world: World, personId: string, notice: Omit<StoredNotice, 'read'>) {
  const { route } = notice
  const others = inboxOf(world, personId).filter(
    (earlier) => !isConversation(route) || earlier.route !== route,
  )
  inboxes(world).set(personId, [...others, { ...notice, read: false }])
}

export const emptyInbox = (world: World, personId: string) => void inboxes(world).delete(personId)

/** Has everybody’s notices say something else from now on, such as a name that nobody has any more. */
export function reword(world: World, said: string, by: string, { route }: { route?: string } = {}) {
  for (const notice of [...inboxes(world).values()].flat()) {
    if (route && notice.route !== route) continue
    notice.title = notice.title.replaceAll(said, by)
    notice.body = notice.body?.replaceAll(said, by)
  }
}

/** How many an inbox shows. */
const SHOWN = 100

export function inboxFor(world: World, personId: string) {
  const latest = inboxOf(world, personId).slice(-SHOWN).reverse()
  const items = latest.map(({ id, at, title, body = '', route, read }): Notice => ({
    id,
    title,
    body,
    read,
    createdAt: iso(at),
    data: route === undefined ? {} : { route },
  }))
  return { items, unread: items.filter(({ read }) => !read).length }
}

/** Marks as read all that is meant. Gives whether anything changed. */
export function readNotices(
  world: World,
  personId: string,
  isMeant: (notice: StoredNotice) => boolean = () => true,
): boolean {
  const unread = inboxOf(world, personId).filter((notice) => !notice.read && isMeant(notice))
  for (const notice of unread) notice.read = true
  return unread.length > 0
}
