export { SquadStats as default } from '@/features/teams/stats/SquadStats'
