import { useNavigation } from 'expo-router'
import { useEffect, useState } from 'react'
import { AppState } from 'react-native'

import { onTimeCorrected, serverNow } from '@/core/api/serverClock'
import { eatDateOf, MINUTE_MS, type DateText } from '@/rules'

/**
 * What `read` makes of the server's time, anew every `periodMs`. Behind another screen it rests. When
 * that screen or the app comes back to the front, it is put right at once.
 */
function useClock<Value extends number | string>(
  read: (now: number) => Value,
  periodMs: number,
): Value {
  const navigation = useNavigation()
  const [value, setValue] = useState(() => read(serverNow()))
  useEffect(() => {
    let readAt = serverNow()
    const look = () => {
      if (!navigation.isFocused()) return
      readAt = serverNow()
      setValue(read(readAt))
    }
    const catchUp = () => {
      if (Math.abs(serverNow() - readAt) >= periodMs) look()
    }
    const timer = setInterval(look, periodMs)
    const stopListening = navigation.addListener('focus', catchUp)
    const appState = AppState.addEventListener('change', catchUp)
    const stopCorrecting = onTimeCorrected(look)
    return () => {
      clearInterval(timer)
      stopListening()
      appState.remove()
      stopCorrecting()
    }
  }, [navigation, read, periodMs])
  return value
}

const inMs = (now: number) => now

/**
 * The server's time in milliseconds, drawn anew every `periodMs`: 1,000 for countdowns, 30,000 or
 * 60,000 for labels that change by the minute. Holds, reports and bookings end by that clock, also
 * where the phone's own is wrong.
 */
export const useNow = (periodMs = 1_000): number => useClock(inMs, periodMs)

/** Today's date in Nairobi. Only midnight draws anew what is made of it. */
export const useToday = (): DateText => useClock(eatDateOf, MINUTE_MS)
