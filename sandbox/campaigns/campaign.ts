import type { Campaign } from '@/core/api/records/campaign'
import { CAMPAIGN_THEME_COLORS, campaignPhase, HOUR_MS } from '@/rules'

import { idOf } from '../ids'

const DAY_MS = 24 * HOUR_MS

/** The one campaign of the sandbox, which has just begun at every start. */
export const CAMPAIGN_NAME = 'Out and About'
export const CAMPAIGN_DAYS_LEFT = 10
export const CAMPAIGN_GROUPS: Campaign['groups'] = ['sports', 'workspace', 'stays', 'parking']

export function campaignAt(startedAt: number, now: number): Campaign {
  const startsAt = startedAt - 3 * DAY_MS
  const endsAt = startedAt + CAMPAIGN_DAYS_LEFT * DAY_MS
  return {
    id: idOf('campaign:out-and-about'),
    slug: 'out-and-about',
    name: CAMPAIGN_NAME,
    tagline: 'Ten days of cheaper pitches, desks and weekends away',
    colors: CAMPAIGN_THEME_COLORS.green,
    phase: campaignPhase({ status: 'published', startsAt, endsAt }, now),
    startsAt: new Date(startsAt).toISOString(),
    endsAt: new Date(endsAt).toISOString(),
    minPercent: 10,
    maxPercent: 30,
    groups: CAMPAIGN_GROUPS,
    feeCutBps: 2500,
  }
}
