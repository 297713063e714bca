export { ChallengeScreen as default } from '@/features/challenges/page/ChallengeScreen'
