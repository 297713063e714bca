export { SavedList as default } from '@/features/discovery/saved/SavedList'
