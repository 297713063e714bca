export { EnquiryScreen as default } from '@/features/bookings/enquiries/detail/EnquiryScreen'
