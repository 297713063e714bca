import type { InfiniteData, QueryClient } from '@tanstack/react-query'

const isPages = (data: unknown): data is InfiniteData<unknown, unknown> =>
  data !== null && typeof data === 'object' && 'pages' in data && 'pageParams' in data

/**
 * People have gone on past the first page of this list. To load it again takes a call for each page:
 * only what they have changed themselves is worth that.
 */
export const isScrolledFar = (data: unknown): boolean => isPages(data) && data.pages.length > 1

type Loaded = { data?: unknown; error?: unknown }

/** Such a list isn't loaded again for news. Where it says “No connection”, only that takes it away. */
export const staysAsItIs = ({ data, error }: Loaded): boolean => !error && isScrolledFar(data)

/** Of a list that people have scrolled through, its top: the rest comes as they get there again. */
export const topOf = (data: unknown): unknown =>
  isPages(data) ? { pages: data.pages.slice(0, 1), pageParams: data.pageParams.slice(0, 1) } : data

/** Keeps only the top of lists that nobody looks at any more: the next visit begins there. */
export const forgetScrolling = (client: QueryClient) =>
  client.getQueryCache().subscribe(({ type, query }) => {
    if (type !== 'observerRemoved' && type !== 'updated') return
    const { data } = query.state
    if (query.getObserversCount() === 0 && isScrolledFar(data))
      query.setState({ data: topOf(data) })
  })
