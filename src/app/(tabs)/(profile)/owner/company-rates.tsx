export { CompanyRates as default } from '@/features/host/companyRates/CompanyRates'
