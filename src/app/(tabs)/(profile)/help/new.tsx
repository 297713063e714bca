export { NewRequest as default } from '@/features/help/request/NewRequest'
