export { DisputeQueue as default } from '@/features/bookings/dispute/DisputeQueue'
