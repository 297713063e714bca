export { NewEvent as default } from '@/features/activities/create/NewEvent'
