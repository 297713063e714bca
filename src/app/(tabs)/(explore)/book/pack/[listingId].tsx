export { Pack as default } from '@/features/checkout/passes/Pack'
