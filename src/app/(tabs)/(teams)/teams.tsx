export { Community as default } from '@/features/wall/home/Community'
