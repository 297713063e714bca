import { infiniteQueryOptions, useInfiniteQuery, useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { ApiError } from '@/core/api/client'
import { renewPages } from '@/core/cache/renewPages'
import { Empty } from '@/core/ui/Empty'
import { PagedList } from '@/core/ui/PagedList'
import { colors, space, type } from '@/core/ui/theme'

const PAGE = 20
const LAST = 200

let hasFailed = false

/** The next rows, after a moment. The third page fails once, as on a patchy line. */
async function rowsAfter(last: number): Promise<number[]> {
  await new Promise((resolve) => setTimeout(resolve, 600))
  if (last === 2 * PAGE && !hasFailed) {
    hasFailed = true
    throw new ApiError(0, 'NETWORK')
  }
  return Array.from({ length: PAGE }, (_, index) => last + index + 1)
}

const rowsQuery = infiniteQueryOptions({
  queryKey: ['kit', 'rows'],
  queryFn: ({ pageParam }) => rowsAfter(pageParam),
  initialPageParam: 0,
  getNextPageParam: (page) => (page.at(-1) === LAST ? null : page.at(-1)),
  retry: false,
})

export function KitList() {
  const client = useQueryClient()
  const rows = useInfiniteQuery(rowsQuery)
  return (
    <View style={styles.window}>
      <PagedList
        pages={[rows]}
        data={rows.data?.pages.flat()}
        keyExtractor={String}
        renderItem={renderRow}
        onRefresh={() => renewPages(client, rowsQuery)}
        empty={<Empty title="Nothing here yet" />}
        nestedScrollEnabled
      />
    </View>
  )
}

const renderRow = ({ item }: { item: number }) => <Text style={styles.row}>{`Row ${item}`}</Text>

const styles = StyleSheet.create({
  window: { height: 240 },
  row: {
    ...type.body,
    paddingVertical: space.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
})
