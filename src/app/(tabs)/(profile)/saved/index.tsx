export { Saved as default } from '@/features/discovery/saved/Saved'
