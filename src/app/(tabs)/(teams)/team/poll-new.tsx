export { NewPoll as default } from '@/features/teams/poll/NewPoll'
