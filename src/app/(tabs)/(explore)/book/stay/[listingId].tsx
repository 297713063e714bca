export { ReviewStay as default } from '@/features/checkout/stay/ReviewStay'
