export { Past as default } from '@/features/bookings/past/Past'
