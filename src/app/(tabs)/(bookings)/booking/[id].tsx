export { BookingDetail as default } from '@/features/bookings/detail/BookingDetail'
