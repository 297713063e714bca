export { DayPass as default } from '@/features/checkout/passes/DayPass'
