export { VerifiedBusiness as default } from '@/features/host/papers/VerifiedBusiness'
