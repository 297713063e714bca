export { Pickup as default } from '@/features/pickup/hub/Pickup'
