export { MyGates as default } from '@/features/host/gate/MyGates'
