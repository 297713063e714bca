export { ScanTickets as default } from '@/features/activities/host/ScanTickets'
