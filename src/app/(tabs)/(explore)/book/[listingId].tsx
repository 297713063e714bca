export { ReviewBooking as default } from '@/features/checkout/hourly/ReviewBooking'
