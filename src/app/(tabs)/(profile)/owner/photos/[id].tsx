export { ListingPhotos as default } from '@/features/host/photos/ListingPhotos'
