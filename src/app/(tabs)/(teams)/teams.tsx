export { Community as default } from '@/features/social/home/Community'
