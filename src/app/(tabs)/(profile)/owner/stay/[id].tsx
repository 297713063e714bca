export { StaySettingsScreen as default } from '@/features/host/stay/StaySettingsScreen'
