import { View, type ViewProps } from 'react-native'

type LiveProps = ViewProps & {
  /** Interrupts what is being read, as at a door, where people wait. */
  urgent?: boolean
}

/**
 * What a screen reader reads out by itself once it appears or changes, and then all of it. Android
 * wants a `View` of its own for that, which React Native would leave out where it only lays out.
 */
export const Live = ({ urgent = false, ...view }: LiveProps) => (
  <View {...view} aria-live={urgent ? 'assertive' : 'polite'} collapsable={false} />
)
