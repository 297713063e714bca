export { ListingQr as default } from '@/features/host/qr/ListingQr'
