import type { Campaign } from '@/core/api/records/campaign'
import {
  CAMPAIGN_THEME_COLORS,
  campaignPhase,
  DAY_MS,
  type CampaignTheme,
  type PublicOffer,
} from '@/rules'

import { idOf } from '../ids'
import { kept } from '../kept'
import { refuse } from '../refusal'
import type { World } from '../world'

type CampaignSeed = Pick<
  Campaign,
  'slug' | 'name' | 'tagline' | 'minPercent' | 'maxPercent' | 'groups' | 'feeCutBps'
> & {
  theme: CampaignTheme
  /** Days from the start of the sandbox. */
  from: number
  to: number
}

/** One has just begun at every start. */
const RUNNING = {
  slug: 'out-and-about',
  name: 'Out and About',
  tagline: 'Ten days of cheaper pitches, desks and weekends away',
  theme: 'green',
  from: -3,
  to: 10,
  minPercent: 10,
  maxPercent: 30,
  groups: ['sports', 'workspace', 'stays', 'parking'],
  feeCutBps: 2500,
} satisfies CampaignSeed

/** Owners can join the next one already. */
const TO_COME = {
  slug: 'long-weekend',
  name: 'Long Weekend',
  tagline: 'Four days out of the office',
  theme: 'gold',
  from: 14,
  to: 18,
  minPercent: 15,
  maxPercent: 40,
  groups: ['sports', 'car', 'stays', 'services'],
  feeCutBps: 0,
} satisfies CampaignSeed

const CAMPAIGNS: readonly CampaignSeed[] = [RUNNING, TO_COME]

const campaignId = ({ slug }: CampaignSeed) => idOf(`campaign:${slug}`)

export const campaignNamed = (id: string) =>
  CAMPAIGNS.find((campaign) => campaignId(campaign) === id) ?? refuse(404, 'NOT_FOUND')

/** What a place gives that takes part in the running one since before the start. */
export const RUNNING_GROUPS: Campaign['groups'] = RUNNING.groups
export const runningEntry = (startedAt: number) => ({
  kind: 'campaign' as const,
  startsAt: startedAt + RUNNING.from * DAY_MS,
  endsAt: startedAt + RUNNING.to * DAY_MS,
  campaignId: campaignId(RUNNING),
})

/** How much of its own fee ZUVO gives up on a booking at this offer. */
export const feeCutOf = (offer: PublicOffer | null) =>
  CAMPAIGNS.find(({ name }) => name === offer?.campaign?.name)?.feeCutBps ?? 0

const startedAt = kept((world) => world.now())

/** All that aren't over. */
export const campaignsOf = (world: World): Campaign[] =>
  CAMPAIGNS.map(({ theme, from, to, ...campaign }) => {
    const startsAt = startedAt(world) + from * DAY_MS
    const endsAt = startedAt(world) + to * DAY_MS
    return {
      ...campaign,
      id: idOf(`campaign:${campaign.slug}`),
      colors: CAMPAIGN_THEME_COLORS[theme],
      phase: campaignPhase({ status: 'published', startsAt, endsAt }, world.now()),
      startsAt: new Date(startsAt).toISOString(),
      endsAt: new Date(endsAt).toISOString(),
    }
  }).filter(({ endsAt }) => Date.parse(endsAt) > world.now())
