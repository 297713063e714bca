export { AllReviews as default } from '@/features/discovery/reviews/AllReviews'
