export { MyListings as default } from '@/features/host/listings/MyListings'
