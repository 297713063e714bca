export { MatchCards as default } from '@/features/matches/cards/MatchCards'
