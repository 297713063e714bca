export { RaiseDispute as default } from '@/features/bookings/dispute/RaiseDispute'
