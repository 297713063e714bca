import type { ReactElement } from 'react'
import { StyleSheet, View } from 'react-native'

import { List, type ListProps } from './List'
import { LoadState, RefreshFailed, type Loadable } from './LoadState'
import { space } from './theme'

export type QueryListProps<Item> = Omit<ListProps<Item>, 'ListEmptyComponent'> & {
  /** What `useQuery` gives. No rows show before it has an answer. */
  query: Loadable<unknown> & { refetch: () => Promise<unknown> }
  /** Stands where there are certainly no rows. */
  empty: ReactElement
}

/** A list of what one query has, which says when that couldn't be loaded, or not again. */
export function QueryList<Item>({
  query: { data: answer, error, refetch },
  data,
  empty,
  ListHeaderComponent,
  ...list
}: QueryListProps<Item>) {
  const rows = answer === undefined ? [] : (data ?? [])
  return (
    <List
      onRefresh={refetch}
      {...list}
      data={rows}
      ListHeaderComponent={
        <>
          {ListHeaderComponent}
          {error && rows.length > 0 ? (
            <View style={styles.failed}>
              <RefreshFailed query={{ data: rows, error }} />
            </View>
          ) : null}
        </>
      }
      ListEmptyComponent={
        <LoadState
          query={{ data: answer === undefined ? undefined : rows, error, refetch }}
          empty={empty}
        />
      }
    />
  )
}

const styles = StyleSheet.create({
  // In the middle, since some lists leave room beside their rows and others don't.
  failed: { alignItems: 'center', paddingHorizontal: space.lg, paddingBottom: space.md },
})
