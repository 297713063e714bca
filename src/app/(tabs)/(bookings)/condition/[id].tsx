export { ConditionScreen as default } from '@/features/bookings/condition/ConditionScreen'
