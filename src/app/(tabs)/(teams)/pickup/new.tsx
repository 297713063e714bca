export { NewPickup as default } from '@/features/pickup/post/NewPickup'
