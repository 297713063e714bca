export { Company as default } from '@/features/company/overview/Company'
