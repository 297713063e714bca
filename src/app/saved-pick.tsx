export { SavedPick as default } from '@/features/discovery/saved/SavedPick'
