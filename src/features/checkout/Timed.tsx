import { Redirect, useLocalSearchParams } from 'expo-router'
import type { ReactNode } from 'react'

type TimedProps = {
  /** The parameters of the address that say when it is. */
  by: readonly string[]
  children: ReactNode
}

/** A review of something at a time. An address that names none leads to the place, to choose one. */
export function Timed({ by, children }: TimedProps) {
  const route = useLocalSearchParams<Record<string, string>>()
  const isKnown = by.every((name) => !Number.isNaN(Date.parse(route[name] ?? '')))
  if (isKnown) return children
  return <Redirect href={{ pathname: '/listing/[id]', params: { id: route.listingId ?? '' } }} />
}
