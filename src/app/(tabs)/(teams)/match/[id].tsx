export { MatchDay as default } from '@/features/matches/day/MatchDay'
