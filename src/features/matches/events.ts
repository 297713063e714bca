import type { MatchEventType } from '@/rules'

/** What can be written into a match's log, in the order to offer. */
export const EVENTS: readonly { type: MatchEventType; chip: string; title: string }[] = [
  { type: 'goal', chip: 'Goal', title: 'Goal' },
  { type: 'yellow', chip: 'Yellow', title: 'Yellow card' },
  { type: 'red', chip: 'Red', title: 'Red card' },
  { type: 'sub', chip: 'Sub', title: 'Substitution' },
  { type: 'injury', chip: 'Injury', title: 'Injury' },
  { type: 'own_goal', chip: 'Own goal', title: 'Own goal' },
]
