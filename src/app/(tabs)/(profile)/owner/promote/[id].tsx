export { Promote as default } from '@/features/host/promote/Promote'
