import type { ReactNode } from 'react'

/** What a tab shows. Phones take covered tabs off the screen by themselves. */
export const TabScene = ({ children }: { children: ReactNode }) => children
