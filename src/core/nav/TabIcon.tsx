import type { ReactNode } from 'react'
import { Image, StyleSheet, View } from 'react-native'

import { mediaUrl } from '@/core/api/media'
import { Circle, Path, Rect, Svg } from '@/core/ui/svg'
import { colors } from '@/core/ui/theme'

export type TabName = 'explore' | 'bookings' | 'community' | 'messages' | 'profile'

type GlyphProps = { color: string }

/** Lines for a tab at rest; strokes are set by the drawing around them. */
const outline: Record<TabName, ReactNode> = {
  explore: (
    <>
      <Circle cx={12} cy={12} r={9} />
      <Path d="M15.8 8.2 13.7 13.7 8.2 15.8 10.3 10.3Z" />
    </>
  ),
  bookings: (
    <>
      <Rect x={3.5} y={5} width={17} height={15.5} rx={3} />
      <Path d="M3.5 9.8h17M8 3v3.6M16 3v3.6M8.8 15.2l2.2 2.1 4.2-4.3" />
    </>
  ),
  community: (
    <>
      <Circle cx={9} cy={8} r={3.6} />
      <Path d="M2.5 19.5c.5-3.8 3-6 6.5-6s6 2.2 6.5 6" />
      <Path d="M15.4 4.7a3.6 3.6 0 0 1 0 6.6M17.8 14c2.2.8 3.4 2.7 3.7 5.5" />
    </>
  ),
  messages: (
    <Path d="M12 3.8c5 0 8.8 3.3 8.8 7.6S17 19 12 19c-1.1 0-2.2-.2-3.2-.5L4 20.3l1.3-3.9c-1.3-1.3-2.1-3.1-2.1-5C3.2 7.1 7 3.8 12 3.8Z" />
  ),
  profile: (
    <>
      <Circle cx={12} cy={8} r={4} />
      <Path d="M4.5 20c.6-4 3.5-6.3 7.5-6.3s6.9 2.3 7.5 6.3" />
    </>
  ),
}

const filled: Record<TabName, (props: GlyphProps) => ReactNode> = {
  explore: ({ color }) => (
    <Path
      fill={color}
      fillRule="evenodd"
      d="M12 2.2a9.8 9.8 0 1 0 0 19.6 9.8 9.8 0 0 0 0-19.6Zm4.3 5.5-2.2 6.4-6.4 2.2 2.2-6.4Z"
    />
  ),
  bookings: ({ color }) => (
    <>
      <Rect x={2.8} y={4.4} width={18.4} height={16.8} rx={3.6} fill={color} />
      <Path d="M8 2.6v3.8M16 2.6v3.8" stroke={color} strokeWidth={2} strokeLinecap="round" />
      <Path
        d="M4.5 9.8h15M8.6 15.2l2.3 2.2 4.5-4.6"
        stroke={colors.white}
        strokeWidth={1.7}
        strokeLinecap="round"
        strokeLinejoin="round"
        fill="none"
      />
    </>
  ),
  community: ({ color }) => (
    <>
      <Path
        opacity={0.55}
        fill={color}
        d="M15.6 4.2a4 4 0 1 1 0 8 4 4 0 0 1 0-8Zm0 9.3c3.7 0 6 2.2 6.4 6.5h-6.4Z"
      />
      <Path
        fill={color}
        stroke={colors.white}
        strokeWidth={1.4}
        d="M9 3.6a4.3 4.3 0 1 1 0 8.6 4.3 4.3 0 0 1 0-8.6Zm0 9.3c4.2 0 6.9 2.5 7.4 7.5H1.6c.5-5 3.2-7.5 7.4-7.5Z"
      />
    </>
  ),
  messages: ({ color }) => (
    <>
      <Path
        fill={color}
        d="M12 3c5.5 0 9.7 3.7 9.7 8.4S17.5 19.9 12 19.9c-1 0-2.1-.2-3-.4l-5.8 2 1.5-4.7a7.7 7.7 0 0 1-2.4-5.4C2.3 6.7 6.5 3 12 3Z"
      />
      {[8, 12, 16].map((x) => (
        <Circle key={x} cx={x} cy={11.5} r={1.25} fill={colors.white} />
      ))}
    </>
  ),
  profile: ({ color }) => (
    <Path
      fill={color}
      d="M12 3.2a4.8 4.8 0 1 1 0 9.6 4.8 4.8 0 0 1 0-9.6Zm0 10c4.9 0 8 2.6 8.5 7.8h-17c.5-5.2 3.6-7.8 8.5-7.8Z"
    />
  ),
}

type TabIconProps = {
  name: TabName
  focused: boolean
  color: string
  /** A photo for the Profile tab, as the server names it. */
  avatar?: string | null
}

export function TabIcon({ name, focused, color, avatar }: TabIconProps) {
  if (name === 'profile' && avatar) return <AvatarTab uri={avatar} focused={focused} />
  if (focused) {
    return (
      <Svg width={25} height={25} viewBox="0 0 24 24">
        {filled[name]({ color })}
      </Svg>
    )
  }
  return (
    <Svg
      width={25}
      height={25}
      viewBox="0 0 24 24"
      fill="none"
      stroke={color}
      strokeWidth={1.7}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      {outline[name]}
    </Svg>
  )
}

function AvatarTab({ uri, focused }: { uri: string; focused: boolean }) {
  return (
    <View style={[styles.ring, focused && styles.ringFocused]}>
      <Image source={{ uri: mediaUrl(uri) }} resizeMode="cover" style={styles.photo} />
    </View>
  )
}

const styles = StyleSheet.create({
  ring: {
    width: 27,
    height: 27,
    borderRadius: 14,
    borderWidth: 2,
    borderColor: 'transparent',
    alignItems: 'center',
    justifyContent: 'center',
  },
  ringFocused: { borderColor: colors.forest },
  photo: { width: 21, height: 21, borderRadius: 11, backgroundColor: colors.page },
})
