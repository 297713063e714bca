export { ServiceSettings as default } from '@/features/host/services/ServiceSettings'
