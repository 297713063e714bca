export { NewLeague as default } from '@/features/leagues/create/NewLeague'
