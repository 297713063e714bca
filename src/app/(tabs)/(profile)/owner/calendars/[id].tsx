export { ListingCalendars as default } from '@/features/host/calendars/ListingCalendars'
