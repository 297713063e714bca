export { ScanListingQr as default } from '@/features/bookings/scan/ScanListingQr'
