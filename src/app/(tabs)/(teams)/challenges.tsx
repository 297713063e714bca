export { Challenges as default } from '@/features/challenges/lists/Challenges'
