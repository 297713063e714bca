export { NewPost as default } from '@/features/wall/compose/NewPost'
