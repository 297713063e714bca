export { NewSplit as default } from '@/features/bookings/split/NewSplit'
