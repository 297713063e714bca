export { NewCompany as default } from '@/features/company/create/NewCompany'
