export { Help as default } from '@/features/help/centre/Help'
