export { LeagueScreen as default } from '@/features/leagues/page/LeagueScreen'
