export { Leagues as default } from '@/features/leagues/list/Leagues'
