export { BookingDetail as default } from '@/features/bookings/BookingDetail'
