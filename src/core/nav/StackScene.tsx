import { useIsFocused } from 'expo-router'
import type { ReactNode } from 'react'

import { KeyboardView } from '@/core/ui/KeyboardView'

/** What a stack's screens stand in, so that the keyboard covers nothing of the one in front. */
export const StackScene = ({ children }: { children: ReactNode }) => (
  <KeyboardView inFront={useIsFocused()}>{children}</KeyboardView>
)
