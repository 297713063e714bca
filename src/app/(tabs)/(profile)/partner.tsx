export { PartnerLink as default } from '@/features/account/partner/PartnerLink'
