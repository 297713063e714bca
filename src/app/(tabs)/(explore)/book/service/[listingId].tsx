export { ReviewService as default } from '@/features/checkout/service/ReviewService'
