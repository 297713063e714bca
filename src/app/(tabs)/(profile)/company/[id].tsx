export { Company as default } from '@/features/accounts/Company'
