export { Me as default } from '@/features/account/Me'
