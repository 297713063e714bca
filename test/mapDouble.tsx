import { useEffect, useImperativeHandle, type ReactNode, type Ref } from 'react'
import { Pressable, View } from 'react-native'

type MapProps = { ref?: Ref<unknown>; onMapReady?: () => void; children?: ReactNode }

/** The moves that maps were asked for, newest last. */
export const mapMoves = { animateToRegion: jest.fn(), fitToCoordinates: jest.fn() }

/** A press on the ground is fired at it with a coordinate. */
export default function MapView({ ref, onMapReady, ...props }: MapProps) {
  useImperativeHandle(ref, () => mapMoves)
  useEffect(() => onMapReady?.(), [onMapReady])
  return <View {...props} />
}

export const Marker = (props: { accessibilityLabel?: string; onPress?: () => void }) => (
  <Pressable role="button" {...props} />
)
