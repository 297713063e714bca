export { NewEnquiry as default } from '@/features/bookings/enquiries/new/NewEnquiry'
