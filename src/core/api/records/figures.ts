import type { OccupancyCell, WeekSlot } from '@/rules'

import type { Listing } from './listing'

/* What a host is told of how their places do. Shares are from 0 to 1, money is in cents. */

/** GET /bookings/stats */
export type HostStats = {
  /** With all that they host. */
  earnedThisMonth: number
  /** The part of it that came from activities. */
  earnedFromAdventures?: number
}

/** How full an hour of today is, on the clocks of Nairobi. */
export type HourShare = { hour: number; pct: number }

/** Somebody whose time at a place is over, or soon will be. */
export type Leaving = { bookingId: string; listing: string; renter: string; endsAt: string }

export type LiveListing = {
  id: string
  title: string
  status: Listing['status']
  /** Places in use now, of so many. */
  occupied: number
  capacity: number
  pct: number
  sessions: { renter: string; spots: number; overtime: boolean; endsAt: string }[]
  next: { renter: string; startsAt: string } | null
}

/** GET /owner/occupancy/live */
export type LiveOccupancy = {
  listings: LiveListing[]
  overtime: Leaving[]
  endingSoon: Leaving[]
  today: HourShare[]
}

/** GET /listings/{id}/analytics */
export type ListingAnalytics = {
  listing: { id: string; title: string; ownerId: string; capacity: number }
  window: { weeks: number }
  /** Of the hours between 6am and 11pm in which it was open. */
  utilisation: number
  /** From Monday 0:00, hour by hour. */
  heatmap: OccupancyCell[]
  insights: { peak: WeekSlot[]; quiet: WeekSlot[] }
  today: HourShare[]
  revenue: { week: number; month: number; allTime: number }
  metrics: {
    views: number
    /** Bookings made, and what share of the views that is. */
    booked: number
    conversion: number | null
    /** Of the bookings for that time. */
    bookings: number
    completed: number
    cancelled: number
    avgHours?: number
    noShowRate: number
    overtimeRate: number
  }
}

export type TimeOfDay = 'morning' | 'afternoon' | 'evening' | 'night'

/** GET /me/insights: what somebody has spent and earned, and when and where they go out. */
export type PersonalInsights = {
  /** Each "prev" is the month before; null where there is nothing to compare with. */
  thisMonth: {
    /** "2027-01" */
    month: string
    spentCents: number
    prevSpentCents?: number | null
    earnedCents: number
    prevEarnedCents?: number | null
    count: number
    prevCount?: number | null
  }
  /** The oldest first. */
  series: { month: string; spentCents: number; earnedCents: number; count: number }[]
  totals: { count: number; spentCents: number; earnedCents: number; avgPerMonth: number }
  earns: boolean
  /** How often on each weekday, Monday first. */
  byDay: number[]
  weekdays: {
    weekday: number
    weekend: number
    weekdaySpentCents: number
    weekendSpentCents: number
  }
  byTimeOfDay: Record<TimeOfDay, number>
  categories: { name: string; count: number; spentCents: number }[]
  places: { name: string; count: number }[]
}
