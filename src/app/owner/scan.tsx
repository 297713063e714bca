export { Scan as default } from '@/features/host/Scan'
