export { Attendants as default } from '@/features/host/gate/Attendants'
