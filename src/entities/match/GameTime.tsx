import { useState } from 'react'

import { serverNow } from '@/core/api/serverClock'
import { dayLabel, formatTime, momentOf } from '@/core/format/dates'
import { Choices } from '@/core/ui/Choices'
import { useToday } from '@/core/ui/useNow'
import { addDays, eatDateOf, type DateText } from '@/rules'

/** When a game is: a date, and a full hour of it in Nairobi. */
export type GameTime = { date: DateText; hour: number | null }

/** The time in a form. Until people choose one, it is so many days from today, at no hour yet. */
export function useGameTime(daysFromToday: number) {
  const today = useToday()
  const [chosen, choose] = useState<GameTime>()
  return [chosen ?? { date: addDays(today, daysFromToday), hour: null }, choose] as const
}

/** Null until an hour is chosen. */
export const gameTimeAt = ({ date, hour }: GameTime): Date | null =>
  hour === null ? null : momentOf(date, hour)

export function gameDayLabel(date: DateText, today = eatDateOf(serverNow())): string {
  if (date === today) return 'Today'
  if (date === addDays(today, 1)) return 'Tomorrow'
  if (date === addDays(today, -1)) return 'Yesterday'
  return `${dayLabel(date)}${date < today ? ' (past)' : ''}`
}

/** From six in the morning to ten at night. */
const HOURS = Array.from({ length: 17 }, (_, index) => index + 6)

/** So many days from today on. */
export const daysAhead = (count: number) => Array.from({ length: count }, (_, day) => day)

type GameTimeChoicesProps = {
  /** Counted from today. */
  days: readonly number[]
  value: GameTime
  onChange: (value: GameTime) => void
  /** Hours that begin by then can’t be chosen. Left out: any can. */
  after?: number
}

/** Another day asks for its hour anew: people rarely play at the same one. */
export function GameTimeChoices({ days, value, onChange, after }: GameTimeChoicesProps) {
  const today = useToday()
  const { date } = value
  return (
    <>
      <Choices
        sideways
        values={days.map((ahead) => addDays(today, ahead))}
        labelOf={(day) => gameDayLabel(day, today)}
        selected={date}
        onPick={(day) => onChange({ date: day, hour: null })}
      />
      <Choices
        values={HOURS}
        labelOf={(hour) => formatTime(momentOf(date, hour))}
        selected={value.hour ?? undefined}
        isOff={(hour) => after !== undefined && momentOf(date, hour).getTime() <= after}
        onPick={(hour) => onChange({ ...value, hour })}
      />
    </>
  )
}
