export { Scan as default } from '@/features/host/scan/Scan'
