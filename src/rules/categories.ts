/** What can be listed: 39 categories in eight groups, and the standing rules of each group. */
import type { InsuranceTier } from './internal/insurance'

/** In display order. */
export const LISTING_CATEGORIES = [
  'sports_pitch',
  'sports_court',
  'sports_pool',
  'sports_gym',
  'car',
  'motorbike',
  'van',
  'truck',
  'parking_bay',
  'parking_compound',
  'workspace_hot_desk',
  'workspace_dedicated_desk',
  'workspace_office',
  'workspace_meeting_room',
  'workspace_boardroom',
  'workspace_studio',
  'venue_hall',
  'venue_garden',
  'venue_rooftop',
  'venue_restaurant',
  'venue_conference',
  'venue_hotel_ballroom',
  'venue_church_hall',
  'venue_marquee',
  'venue_unique',
  'stays_apartment',
  'stays_studio',
  'stays_house',
  'stays_room',
  'stays_cottage',
  'services_hair',
  'services_makeup',
  'services_photography',
  'services_chef',
  'services_massage',
  'services_training',
  'services_spa',
  'aircraft_plane',
  'aircraft_helicopter',
] as const
export type ListingCategory = (typeof LISTING_CATEGORIES)[number]

export const CATEGORY_LABEL: Record<ListingCategory, string> = {
  sports_pitch: 'Pitch',
  sports_court: 'Court',
  sports_pool: 'Pool',
  sports_gym: 'Gym',
  car: 'Car',
  motorbike: 'Motorbike',
  van: 'Van',
  truck: 'Truck',
  parking_bay: 'Single bay',
  parking_compound: 'Compound',
  workspace_hot_desk: 'Hot desk',
  workspace_dedicated_desk: 'Dedicated desk',
  workspace_office: 'Private office',
  workspace_meeting_room: 'Meeting room',
  workspace_boardroom: 'Boardroom',
  workspace_studio: 'Studio',
  venue_hall: 'Hall',
  venue_garden: 'Garden',
  venue_rooftop: 'Rooftop',
  venue_restaurant: 'Restaurant',
  venue_conference: 'Conference centre',
  venue_hotel_ballroom: 'Hotel ballroom',
  venue_church_hall: 'Church hall',
  venue_marquee: 'Marquee',
  venue_unique: 'Unique space',
  stays_apartment: 'Apartment',
  stays_studio: 'Studio',
  stays_house: 'House',
  stays_room: 'Private room',
  stays_cottage: 'Cottage',
  services_hair: 'Hair',
  services_makeup: 'Makeup',
  services_photography: 'Photography',
  services_chef: 'Chef',
  services_massage: 'Massage',
  services_training: 'Training',
  services_spa: 'Spa treatments',
  aircraft_plane: 'Plane charter',
  aircraft_helicopter: 'Helicopter charter',
}

// Groups

const LISTING_GROUPS = [
  'sports',
  'car',
  'parking',
  'workspace',
  'venue',
  'stays',
  'services',
  'aircraft',
] as const
export type ListingGroup = (typeof LISTING_GROUPS)[number]

/** What a place is; its group alone where no more is known of it yet. */
export type PlaceKind = ListingCategory | ListingGroup

/**
 * By prefix: "venue_hall" is a venue. Vehicles have none, so every other key is a car, also one
 * that a newer server sends and this app doesn't know.
 */
export const groupOf = (category: ListingCategory): ListingGroup =>
  LISTING_GROUPS.find((group) => category.startsWith(`${group}_`)) ?? 'car'

type GroupRules = {
  defaultInsuranceTier: InsuranceTier
  minimumInsuranceTier: InsuranceTier
  /** Photos of the state of the thing, taken at handover and at return. */
  conditionRecordRequired: boolean
  /** How long after the end a problem can be reported. */
  disputeWindowHours: number
  minPhotos: number
  maxPhotos: number
  /** "enquiry" isn't booked directly: the renter asks, the owner quotes. */
  bookingFlow: 'instant' | 'enquiry'
  renterKycRequired: boolean
}

export const GROUP_RULES: Record<ListingGroup, GroupRules> = {
  sports: {
    defaultInsuranceTier: 'basic',
    minimumInsuranceTier: 'basic',
    conditionRecordRequired: false,
    disputeWindowHours: 2,
    minPhotos: 4,
    maxPhotos: 20,
    bookingFlow: 'instant',
    renterKycRequired: false,
  },
  car: {
    defaultInsuranceTier: 'standard',
    minimumInsuranceTier: 'standard',
    conditionRecordRequired: true,
    disputeWindowHours: 2,
    minPhotos: 8,
    maxPhotos: 20,
    bookingFlow: 'instant',
    renterKycRequired: true,
  },
  parking: {
    defaultInsuranceTier: 'basic',
    minimumInsuranceTier: 'basic',
    conditionRecordRequired: false,
    disputeWindowHours: 2,
    minPhotos: 3,
    maxPhotos: 10,
    bookingFlow: 'instant',
    renterKycRequired: false,
  },
  workspace: {
    defaultInsuranceTier: 'standard',
    minimumInsuranceTier: 'basic',
    conditionRecordRequired: false,
    disputeWindowHours: 2,
    minPhotos: 5,
    maxPhotos: 20,
    bookingFlow: 'instant',
    renterKycRequired: false,
  },
  venue: {
    defaultInsuranceTier: 'premium',
    minimumInsuranceTier: 'premium',
    conditionRecordRequired: true,
    disputeWindowHours: 24,
    minPhotos: 8,
    maxPhotos: 40,
    bookingFlow: 'enquiry',
    renterKycRequired: false,
  },
  stays: {
    defaultInsuranceTier: 'basic',
    minimumInsuranceTier: 'basic',
    conditionRecordRequired: false,
    disputeWindowHours: 48,
    minPhotos: 8,
    maxPhotos: 40,
    bookingFlow: 'instant',
    renterKycRequired: true,
  },
  services: {
    defaultInsuranceTier: 'basic',
    minimumInsuranceTier: 'basic',
    conditionRecordRequired: false,
    disputeWindowHours: 24,
    minPhotos: 3,
    maxPhotos: 30,
    bookingFlow: 'instant',
    renterKycRequired: false,
  },
  aircraft: {
    defaultInsuranceTier: 'basic',
    minimumInsuranceTier: 'basic',
    conditionRecordRequired: false,
    disputeWindowHours: 24,
    minPhotos: 4,
    maxPhotos: 20,
    bookingFlow: 'enquiry',
    renterKycRequired: true,
  },
}

export const isEnquiryCategory = (category: ListingCategory): boolean =>
  GROUP_RULES[groupOf(category)].bookingFlow === 'enquiry'

export const renterKycRequired = (category: ListingCategory): boolean =>
  GROUP_RULES[groupOf(category)].renterKycRequired

// Tabs in Explore: a group each, but that aircraft are shown with the cars

export type ListingTab = Exclude<ListingGroup, 'aircraft'>

export const tabOf = (group: ListingGroup): ListingTab => (group === 'aircraft' ? 'car' : group)

export const tabGroups = (group: ListingGroup): ListingGroup[] =>
  group === 'car' ? ['car', 'aircraft'] : [group]

export function subcategoriesOf(group: ListingGroup): ListingCategory[] {
  const groups = tabGroups(group)
  return LISTING_CATEGORIES.filter((category) => groups.includes(groupOf(category)))
}

/** The photos that a vehicle's condition record asks for, in this order. */
export const CAR_PHOTO_ANGLES = [
  'front',
  'rear',
  'driver_side',
  'passenger_side',
  'interior_front',
  'interior_rear',
  'dashboard',
  'boot',
] as const
