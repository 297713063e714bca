export { TagPosts as default } from '@/features/wall/tag/TagPosts'
