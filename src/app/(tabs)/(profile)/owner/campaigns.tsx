export { Campaigns as default } from '@/features/host/campaigns/Campaigns'
