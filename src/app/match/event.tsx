export { LogEvent as default } from '@/features/matches/log/LogEvent'
