export { EditTiers as default } from '@/features/activities/tiers/EditTiers'
