export { Pay as default } from '@/features/booking/Pay'
