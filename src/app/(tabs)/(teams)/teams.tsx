export { Community as default } from '@/features/community/home/Community'
