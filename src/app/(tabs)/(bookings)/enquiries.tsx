export { Enquiries as default } from '@/features/bookings/enquiries/list/Enquiries'
