import { useFonts } from 'expo-font'
import { useEffect, useState } from 'react'

import { FACES } from './faces'

const PATIENCE_MS = 3000

/** True once the app's faces are there, or aren't going to come: the phone's own face will do then. */
export function useAppFonts(): boolean {
  const [loaded, error] = useFonts(FACES)
  const [tired, setTired] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setTired(true), PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [])
  return loaded || error !== null || tired
}
