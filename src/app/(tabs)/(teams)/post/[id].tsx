export { PostThread as default } from '@/features/wall/thread/PostThread'
