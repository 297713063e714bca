export { Deals as default } from '@/features/discovery/deals/Deals'
