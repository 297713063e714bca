export { NewListing as default } from '@/features/host/create/NewListing'
