export { AllReviews as default } from '@/features/discovery/AllReviews'
