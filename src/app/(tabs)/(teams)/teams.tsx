export { Community as default } from '@/features/community/Community'
