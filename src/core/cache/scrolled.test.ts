import { focusManager, infiniteQueryOptions, InfiniteQueryObserver } from '@tanstack/react-query'

import { createQueryClient } from './queryClient'
import { refresh } from './refresh'
import { renewPages } from './renewPages'

const PAGES = 5

/** A list of followers that somebody has scrolled to its end, and how often a page is asked for. */
async function openList(pages = PAGES) {
  const client = createQueryClient()
  const queryFn = jest.fn(async ({ pageParam }: { pageParam: number }) => `page ${pageParam}`)
  const query = infiniteQueryOptions({
    queryKey: ['wall', 'follows'],
    queryFn,
    initialPageParam: 1,
    getNextPageParam: (_, known) => (known.length < PAGES ? known.length + 1 : null),
    staleTime: 0,
  })
  const list = new InfiniteQueryObserver(client, query)
  const close = list.subscribe(() => {})
  await list.refetch()
  while ((list.getCurrentResult().data?.pages.length ?? 0) < pages) await list.fetchNextPage()
  queryFn.mockClear()
  return { client, query, list, close, queryFn }
}

const lookAtAnotherApp = () => {
  focusManager.setFocused(false)
  focusManager.setFocused(true)
}

test.each<[why: string, pages: number, calls: number, how: Parameters<typeof refresh>[3]]>([
  ['somebody else has changed', PAGES, 0, { byOthers: true }],
  ['somebody else has changed', 1, 1, { byOthers: true }],
  ['people have changed themselves', PAGES, PAGES, undefined],
])('what %s: of %i pages, %i are loaded again', async (_, pages, calls, how) => {
  const { client, close, queryFn } = await openList(pages)
  await refresh(client, 'person', undefined, how)
  expect(queryFn).toHaveBeenCalledTimes(calls)
  close()
})

test('a list that was scrolled through stays as it is until it is pulled down, which reads its top', async () => {
  const { client, query, list, close, queryFn } = await openList()
  client.mount()
  lookAtAnotherApp()
  await Promise.resolve()
  expect(queryFn).not.toHaveBeenCalled()
  await renewPages(client, query)
  expect(queryFn).toHaveBeenCalledTimes(1)
  expect(list.getCurrentResult().data?.pages).toEqual(['page 1'])
  lookAtAnotherApp()
  await Promise.resolve()
  expect(queryFn).toHaveBeenCalledTimes(2)
  client.unmount()
  close()
})

test('a list that couldn’t be loaded is, with the next news', async () => {
  const { client, list, close, queryFn } = await openList()
  queryFn.mockRejectedValue(new Error('No connection'))
  await list.refetch()
  expect(list.getCurrentResult().isError).toBe(true)
  queryFn.mockImplementation(async ({ pageParam }) => `page ${pageParam}`)
  await refresh(client, 'person', undefined, { byOthers: true })
  expect(list.getCurrentResult()).toMatchObject({
    isError: false,
    data: { pages: { length: PAGES } },
  })
  close()
})

test('the next visit to a list begins at its top, with one call', async () => {
  const { client, query, close, queryFn } = await openList()
  await client.invalidateQueries({ queryKey: query.queryKey, refetchType: 'none' })
  close()
  expect(client.getQueryData(query.queryKey)?.pages).toEqual(['page 1'])
  const next = new InfiniteQueryObserver(client, query)
  const leave = next.subscribe(() => {})
  await next.refetch({ cancelRefetch: false })
  expect(queryFn).toHaveBeenCalledTimes(1)
  leave()
})
