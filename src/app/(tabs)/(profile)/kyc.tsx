export { Kyc as default } from '@/features/account/kyc/Kyc'
