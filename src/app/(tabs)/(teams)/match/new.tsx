export { NewMatch as default } from '@/features/matches/new/NewMatch'
