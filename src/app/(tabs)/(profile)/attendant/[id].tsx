export { GateToday as default } from '@/features/host/gate/GateToday'
