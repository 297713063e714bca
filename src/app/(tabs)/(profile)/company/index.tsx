export { MyCompanies as default } from '@/features/company/list/MyCompanies'
