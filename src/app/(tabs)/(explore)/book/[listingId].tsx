export { ReviewBooking as default } from '@/features/booking/ReviewBooking'
