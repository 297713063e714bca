export { ListingDetail as default } from '@/features/discovery/listing/ListingDetail'
