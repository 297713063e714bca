export { PickupScreen as default } from '@/features/pickup/game/PickupScreen'
