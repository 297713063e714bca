export { NewChallenge as default } from '@/features/challenges/form/NewChallenge'
