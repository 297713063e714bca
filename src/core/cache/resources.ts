import { MINUTE_MS } from '@/rules'

/** What changes on the server as one, whoever changes it. */
export type Thing =
  | 'booking'
  | 'listing'
  | 'activity'
  | 'enquiry'
  | 'notification'
  | 'wishlist'
  | 'promotion'
  | 'wallet'
  | 'company'
  | 'family'
  | 'team'
  | 'match'
  /** A game that needs players, or a player who needs a game. */
  | 'pickup'
  | 'challenge'
  | 'league'
  | 'post'
  /** Somebody else: followed, muted or blocked. */
  | 'person'
  | 'chat'
  /** What somebody has asked ZUVO. */
  | 'support'

export type Resource = {
  /** How long an answer counts as fresh. */
  freshMs?: number
  /**
   * The phone keeps it between two starts. What is kept `always` is written down first, the rest as
   * far as there is room, the newest first.
   */
  kept?: 'always' | 'ifRoom'
  /** Of all that is kept under this root, only so many: the newest. */
  newest?: number
  /** It is the record of one such thing, whose id comes second in the key. */
  of?: Thing
  /** It shows some of these, so it goes stale with any of them. */
  shows?: readonly Thing[]
}

/**
 * All that is asked of the server, by the first element of its query key. A row tells everything
 * that the cache has to know: screens, the live channel, saving and reconnecting read it here.
 */
export const RESOURCES = {
  // Finding
  nearby: { freshMs: MINUTE_MS, kept: 'ifRoom', newest: 3, shows: ['listing'] },
  sponsored: { freshMs: 5 * MINUTE_MS, shows: ['listing', 'promotion'] },
  'activity-sponsored': { freshMs: 5 * MINUTE_MS, shows: ['activity', 'promotion'] },
  happening: {
    kept: 'ifRoom',
    newest: 2,
    shows: ['activity', 'listing', 'booking', 'pickup', 'match', 'league'],
  },
  recommendations: { freshMs: 5 * MINUTE_MS },
  search: { shows: ['listing', 'activity', 'person'] },
  campaigns: { freshMs: 5 * MINUTE_MS },
  campaign: { shows: ['listing'] },
  wishlists: { kept: 'ifRoom', shows: ['wishlist'] },

  // Places
  // A booking may be the first visit that an offer is for, or the last that gets it.
  listing: { freshMs: 5 * MINUTE_MS, kept: 'ifRoom', of: 'listing', shows: ['booking'] },
  schedule: { kept: 'ifRoom', of: 'listing', shows: ['booking'] },
  booked: { of: 'listing', shows: ['booking'] },
  'service-slots': { of: 'listing', shows: ['booking'] },
  'listing-reviews': { of: 'listing' },
  'listing-reviews-all': { of: 'listing' },
  'listing-verified': { freshMs: MINUTE_MS, of: 'listing' },

  // Prices, before anything is held
  quote: {},
  'stay-quote': {},
  'service-quote': {},
  'day-pass-quote': {},
  'membership-quote': {},
  'pack-quote': {},

  // Bookings and their money
  booking: { of: 'booking' },
  session: { of: 'booking' },
  cancellation: { of: 'booking' },
  qr: { freshMs: Infinity },
  'booking-review': { of: 'booking' },
  'booking-dispute': { of: 'booking' },
  'booking-sponsors': { of: 'booking' },
  split: { of: 'booking' },
  condition: { of: 'booking' },
  evidence: { of: 'booking' },
  'stay-access': { of: 'booking' },
  'service-visit': { of: 'booking' },
  bookings: { kept: 'always', shows: ['booking'] },
  'bookings-past': { shows: ['booking'] },
  splits: { shows: ['booking', 'notification'] },
  'payment-attempt': { shows: ['booking'] },
  // What money can come from must be known before the first press, also on a slow line.
  'app-config': { freshMs: 5 * MINUTE_MS, kept: 'always' },

  // Disputes and enquiries
  dispute: { shows: ['booking', 'notification'] },
  'ops-disputes': { shows: ['notification'] },
  enquiry: { of: 'enquiry' },
  enquiries: { kept: 'ifRoom', shows: ['enquiry', 'booking'] },

  // Activities
  adventure: { freshMs: 2 * MINUTE_MS, kept: 'ifRoom', shows: ['activity'] },
  adventures: { kept: 'ifRoom', newest: 3, shows: ['activity'] },
  // The code at the entrance is needed where there is no connection.
  'adventure-ticket': { kept: 'always', newest: 12, shows: ['activity', 'wallet'] },
  'adventure-tickets': { kept: 'always', shows: ['activity'] },
  'tickets-past': { shows: ['activity'] },
  'adventure-session': { shows: ['activity'] },
  'adventures-hosting': { shows: ['activity'] },

  // Who pays
  wallet: { shows: ['wallet', 'booking', 'activity', 'promotion'] },
  payouts: { shows: ['wallet'] },
  payout: { shows: ['wallet'] },
  'companies-mine': { shows: ['company', 'booking', 'activity'] },
  company: { of: 'company', shows: ['booking', 'activity'] },
  'company-approvals': { of: 'company', shows: ['booking'] },
  'company-insights': { of: 'company', shows: ['booking'] },
  'company-my-use': { of: 'company', shows: ['booking'] },
  'company-member': { of: 'company', shows: ['booking'] },
  'company-statement': { of: 'company', shows: ['booking'] },
  'company-wellness': { of: 'company', shows: ['booking', 'activity'] },
  // As long as its page is open.
  'company-invite': { freshMs: Infinity },
  'company-rate': { of: 'company' },
  'family-me': { shows: ['family', 'booking', 'activity'] },
  family: { shows: ['family', 'booking', 'activity'] },
  'family-activity': { shows: ['family', 'booking', 'activity'] },
  'family-statement': { shows: ['family', 'booking', 'activity'] },

  // People and teams
  notifications: { kept: 'always', shows: ['notification'] },
  teams: { freshMs: MINUTE_MS, kept: 'ifRoom', shows: ['team'] },
  // Its matches, bookings and polls stand below it, and its figures follow from results.
  team: { kept: 'ifRoom', of: 'team', shows: ['match', 'booking', 'challenge'] },
  // Whether somebody else has it: whoever founds or renames a team or company takes one.
  handle: { shows: ['team', 'company'] },
  // There from the moment a challenge is agreed on, and called off with it.
  matches: { shows: ['match', 'team', 'notification', 'challenge'] },
  match: { of: 'match', shows: ['team', 'challenge'] },
  h2h: { shows: ['match'] },
  pickup: { shows: ['pickup', 'team', 'booking'] },
  'free-agent': { shows: ['pickup'] },
  'free-agents': { shows: ['pickup', 'person'] },
  'teams-discover': { shows: ['team'] },
  challenge: { of: 'challenge', shows: ['team', 'match', 'booking'] },
  challenges: { shows: ['challenge', 'match', 'booking'] },
  league: { of: 'league', shows: ['match', 'team'] },
  leagues: { shows: ['league'] },
  'people-connections': { freshMs: MINUTE_MS, kept: 'ifRoom', shows: ['person'] },
  suggest: { shows: ['person'] },
  // Credit comes off the next price, and a reward with a friend's first.
  referrals: { shows: ['booking', 'wallet', 'notification'] },
  'partners-mine': {},
  'profile-views': { freshMs: MINUTE_MS, shows: ['person'] },
  'kyc-status': { shows: ['notification'] },
  'my-devices': {},
  'account-deletion': {
    shows: ['wallet', 'booking', 'activity', 'team', 'league', 'company', 'family'],
  },
  score: { shows: ['booking', 'wallet', 'activity', 'match', 'notification'] },

  // The wall, and what people write to each other
  wall: { kept: 'ifRoom', newest: 8, shows: ['post', 'person', 'activity', 'listing', 'pickup'] },
  'wall-blocked': { shows: ['person'] },
  chat: { kept: 'ifRoom', newest: 8, shows: ['chat'] },

  // Help. Answers are needed at gates, too, where the network is patchy.
  'help-articles': { freshMs: 5 * MINUTE_MS, kept: 'ifRoom', newest: 6 },
  'help-contact': { freshMs: 5 * MINUTE_MS, kept: 'ifRoom' },
  'support-tickets': { shows: ['support', 'notification'] },
  'support-ticket': { of: 'support', shows: ['notification'] },

  // Hosting
  'listing-docs': { of: 'listing' },
  'stay-settings': { of: 'listing' },
  calendars: { of: 'listing' },
  'google-calendar': { of: 'listing' },
  'services-owner': { of: 'listing' },
  'review-checks': { of: 'listing', shows: ['notification'] },
  'my-listings': { kept: 'ifRoom', shows: ['listing', 'booking'] },
  'owner-live': { shows: ['booking', 'listing'] },
  // Those of a place, or somebody's own.
  insights: { of: 'listing', shows: ['booking', 'activity', 'wallet'] },
  'owner-offers': { of: 'listing' },
  promote: { shows: ['promotion', 'wallet', 'listing', 'booking'] },
  'promotions-mine': { shows: ['promotion'] },
  'owner-campaigns': { shows: ['listing', 'booking'] },

  // People who help hosts
  'owner-team': { shows: ['notification'] },
  'team-mine': { shows: ['notification'] },
  'team-listings': { shows: ['listing', 'notification'] },
  attendants: { of: 'listing' },
  'listing-qr': { of: 'listing' },
  'company-rates': {},
  'attendant-gates': { shows: ['notification', 'booking'] },
  'attendant-today': { of: 'listing', shows: ['booking'] },

  kit: {},
} as const satisfies Record<string, Resource>

export type Root = keyof typeof RESOURCES

export const resourceOf = (root: unknown): Resource | undefined =>
  (RESOURCES as Record<string, Resource>)[String(root)]

declare module '@tanstack/react-query' {
  interface Register {
    queryKey: readonly [Root, ...unknown[]]
  }
}
