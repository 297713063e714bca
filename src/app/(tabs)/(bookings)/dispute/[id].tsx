export { DisputeDetail as default } from '@/features/bookings/dispute/DisputeDetail'
