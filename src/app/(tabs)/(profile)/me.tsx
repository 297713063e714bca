export { Me as default } from '@/features/account/profile/Me'
