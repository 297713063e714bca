export { CommunitySearch as default } from '@/features/wall/find/CommunitySearch'
