export { Promotions as default } from '@/features/host/promotions/Promotions'
