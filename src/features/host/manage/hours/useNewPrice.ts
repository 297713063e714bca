import { useState } from 'react'

import { addDays, type DateText, type PriceRule, type Weekday } from '@/rules'

import { addRule, rulesProblem, type Change } from './hoursForm'

export type PriceKind = PriceRule['kind']

/** A price that is being put together. */
export type Draft = {
  days: readonly Weekday[]
  date: DateText
  allDay: boolean
  from: number
  to: number
  adjustBps: number
  name: string
}

const DEARER = 2500

/** What each form starts with. The rest is as it was last left. */
const STARTS: Record<PriceKind, Partial<Draft>> = {
  weekly: { adjustBps: DEARER },
  date: { adjustBps: DEARER, allDay: true },
  holiday: { adjustBps: DEARER, allDay: true, name: '' },
}

function ruleOf(kind: PriceKind, { days, date, allDay, adjustBps, ...draft }: Draft): PriceRule {
  const label = draft.name.trim()
  const rule = {
    from: allDay ? 0 : draft.from,
    to: allDay ? 1440 : draft.to,
    adjustBps,
    ...(label && { label }),
  }
  if (kind === 'weekly') return { kind, days, ...rule }
  return kind === 'date' ? { kind, date, ...rule } : { kind, ...rule }
}

/** Puts a special price together, which then joins `rules`. */
export function useNewPrice(
  today: DateText,
  rules: readonly PriceRule[],
  change: (change: Change) => void,
  /** Days and nights cost what holds when they begin: a price for some hours would rarely count. */
  byDay: boolean,
) {
  const [kind, setKind] = useState<PriceKind | null>(null)
  const [draft, setDraft] = useState<Draft>({
    days: [0, 1, 2, 3, 4],
    date: addDays(today, 1),
    allDay: byDay,
    from: 1080,
    to: 1320,
    adjustBps: DEARER,
    name: '',
  })
  const [problem, setProblem] = useState<string | null>(null)

  const edit = (part: Partial<Draft>) => {
    setProblem(null)
    setDraft((before) => ({ ...before, ...part }))
  }
  const close = () => {
    setKind(null)
    setProblem(null)
  }
  return {
    /** That of the open form. */
    kind,
    draft,
    edit,
    problem,
    open: (next: PriceKind) => {
      edit(STARTS[next])
      setKind(next)
    },
    close,
    add: () => {
      if (!kind) return
      const rule = ruleOf(kind, draft)
      const why = rulesProblem([...rules, rule])
      if (why) return setProblem(why)
      change(addRule(rule))
      close()
    },
  }
}

export type NewPrice = ReturnType<typeof useNewPrice>
