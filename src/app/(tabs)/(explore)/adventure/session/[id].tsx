export { HostSession as default } from '@/features/activities/host/HostSession'
