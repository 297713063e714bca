export { CompanyProfile as default } from '@/features/people/company/CompanyProfile'
