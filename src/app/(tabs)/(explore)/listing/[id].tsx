export { ListingDetail as default } from '@/features/discovery/ListingDetail'
