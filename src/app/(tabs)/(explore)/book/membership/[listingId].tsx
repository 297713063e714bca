export { Membership as default } from '@/features/checkout/passes/Membership'
