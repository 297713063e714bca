export { MyEvents as default } from '@/features/activities/host/MyEvents'
