import { queryOptions, type QueryClient } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { Inbox } from '@/core/api/records/notice'
import { fetchAfter } from '@/core/cache/afterChange'
import { readAgain } from '@/core/cache/readAgain'

export const notificationsQuery = queryOptions({
  queryKey: ['notifications'],
  queryFn: () => needReply(api<Inbox>('GET', '/notifications')),
})

const markRead = (client: QueryClient, path: string) =>
  fetchAfter(client, notificationsQuery.queryKey, api('POST', path))

export const readAll = (client: QueryClient) => markRead(client, '/notifications/read-all')

export const readNotice = (client: QueryClient, id: string) =>
  markRead(client, at`/notifications/${id}/read`)

/** A push doesn't name its line in the inbox: it is the latest that says the same. */
export async function readPushed(client: QueryClient, push: { title: string; route: string }) {
  const { items } = await readAgain(client, notificationsQuery)
  const notice = items.find(({ title, data }) => title === push.title && data.route === push.route)
  if (notice && !notice.read) await readNotice(client, notice.id)
}
