export { JoinCompany as default } from '@/features/company/join/JoinCompany'
