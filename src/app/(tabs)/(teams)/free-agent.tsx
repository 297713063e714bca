export { FreeAgentScreen as default } from '@/features/pickup/profile/FreeAgentScreen'
