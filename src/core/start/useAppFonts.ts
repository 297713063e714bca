import { PlusJakartaSans_400Regular } from '@expo-google-fonts/plus-jakarta-sans/400Regular'
import { PlusJakartaSans_500Medium } from '@expo-google-fonts/plus-jakarta-sans/500Medium'
import { PlusJakartaSans_600SemiBold } from '@expo-google-fonts/plus-jakarta-sans/600SemiBold'
import { PlusJakartaSans_700Bold } from '@expo-google-fonts/plus-jakarta-sans/700Bold'
import { Sora_600SemiBold } from '@expo-google-fonts/sora/600SemiBold'
import { Sora_700Bold } from '@expo-google-fonts/sora/700Bold'
import { useFonts } from 'expo-font'
import { useEffect, useState } from 'react'

const PATIENCE_MS = 3000

/** True once the app's faces are there, or aren't going to come: the phone's own face will do then. */
export function useAppFonts(): boolean {
  const [loaded, error] = useFonts({
    PlusJakartaSans_400Regular,
    PlusJakartaSans_500Medium,
    PlusJakartaSans_600SemiBold,
    PlusJakartaSans_700Bold,
    Sora_600SemiBold,
    Sora_700Bold,
  })
  const [tired, setTired] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setTired(true), PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [])
  return loaded || error !== null || tired
}
