export { Offers as default } from '@/features/host/offers/Offers'
