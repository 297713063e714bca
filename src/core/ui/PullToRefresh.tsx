import { useState, type ComponentProps } from 'react'
import { RefreshControl } from 'react-native'

import { colors } from './theme'

type PullToRefreshProps = Omit<
  ComponentProps<typeof RefreshControl>,
  'refreshing' | 'onRefresh' | 'colors'
> & { onRefresh: () => Promise<unknown> }

/** The `refreshControl` of whatever scrolls. The spinner stays until the promise has settled. */
export function PullToRefresh({ onRefresh, ...control }: PullToRefreshProps) {
  const [refreshing, setRefreshing] = useState(false)

  const refresh = async () => {
    setRefreshing(true)
    // A failure shows where the query's state is drawn.
    await onRefresh().catch(() => {})
    setRefreshing(false)
  }

  return (
    <RefreshControl
      {...control}
      refreshing={refreshing}
      onRefresh={() => void refresh()}
      colors={[colors.forest]}
    />
  )
}
