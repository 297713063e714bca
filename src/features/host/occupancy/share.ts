import { colors } from '@/core/ui/theme'

/** A share from 0 to 1: "63%" */
export const percent = (share: number) => `${Math.round(share * 100)}%`

/** The fuller, the darker. What was never booked has no green in it. */
export const shade = (share: number) =>
  share <= 0 ? colors.neverBooked : `hsl(145, 45%, ${92 - Math.round(share * 62)}%)`
