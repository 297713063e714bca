import type { Journey } from '../journey'
import { classes } from '../saturday/classes'
import { company } from '../saturday/company'
import { liveThrough } from '../saturday/day'
import { family } from '../saturday/family'
import { hostday } from '../saturday/hostday'
import { match } from '../saturday/match'
import { newcomer } from '../saturday/newcomer'

export const journey: Journey = {
  title: 'Many live through one Saturday, hear of each other, and at night all their money agrees',
  run: liveThrough([match, hostday, classes, family, company, newcomer]),
}
