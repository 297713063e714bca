export { Bookings as default } from '@/features/bookings/list/Bookings'
