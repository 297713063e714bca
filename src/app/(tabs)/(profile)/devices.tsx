export { Devices as default } from '@/features/account/devices/Devices'
