import { useQueryClient, type FetchQueryOptions, type QueryKey } from '@tanstack/react-query'

import { readAgain } from '@/core/cache/readAgain'

import { useSendOnce } from './useSendOnce'

type Adding<Item, Reply> = {
  /** What is sent, which tells it from others. */
  what: object
  send: () => Promise<Reply>
  /** Whether that is what has come of it. */
  isIt: (item: Item) => boolean
}

/**
 * Adds to a list that has each only once, and refuses the second. Gives the reply; null where that got
 * lost, and the list shows that it is there now.
 */
export function useAddOnce<Data, Item extends { id: string }, Key extends QueryKey>(
  query: FetchQueryOptions<Data, Error, Data, Key>,
  itemsIn: (list: Data) => readonly Item[] | undefined,
) {
  const client = useQueryClient()
  const sendOnce = useSendOnce()
  return async <Reply>({ what, send, isIt }: Adding<Item, Reply>): Promise<Reply | null> => {
    const shown = client.getQueryData<Data>(query.queryKey)
    // Without these, nobody can tell what is new.
    const known = shown && itemsIn(shown)
    const reply = await sendOnce<{ reply: Reply | null }, { reply: null }>({
      what,
      send: async () => ({ reply: await send() }),
      find: async () => {
        const now = itemsIn(await readAgain(client, query)) ?? []
        const isNew = ({ id }: Item) => known?.every((one) => one.id !== id)
        return now.some((item) => isNew(item) && isIt(item)) && { reply: null }
      },
    })
    return reply.reply
  }
}
