import { useState } from 'react'
import { StyleSheet, Text, useWindowDimensions } from 'react-native'

import { timeAgo } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'

/** That wide, the beginning of a handle still tells whose it is. */
const LEAST_WIDTH = 44
const SHORT = 4

type HandleAndTimeProps = {
  handle?: string | null
  /** When the post was written. */
  at: string
  edited?: boolean
}

/**
 * What stands behind the name of whoever wrote a post, in a row with it. Where there is no room for
 * all, the time never gives way, and the name last: a hair less than it needs would cut it. In a list
 * it takes the post's id as its key, since it remembers that a handle had no room.
 */
export function HandleAndTime({ handle, at, edited = false }: HandleAndTimeProps) {
  const time = joined(timeAgo(at, useNow(60_000)), edited && 'edited')
  const { fontScale } = useWindowDimensions()
  const [isShown, setIsShown] = useState(Boolean(handle))
  if (!handle || !isShown) return <Text style={styles.time}>{time}</Text>
  return (
    <>
      <Text
        numberOfLines={1}
        onLayout={({ nativeEvent: { layout } }) =>
          setIsShown(handle.length <= SHORT || layout.width >= LEAST_WIDTH * fontScale)
        }
        style={styles.handle}
      >
        {`@${handle}`}
      </Text>
      <Text style={styles.time}>{`· ${time}`}</Text>
    </>
  )
}

const styles = StyleSheet.create({
  handle: { ...type.bodyS, flexShrink: 1_000_000 },
  time: { ...type.bodyS, flexGrow: 1, flexShrink: 0 },
})
