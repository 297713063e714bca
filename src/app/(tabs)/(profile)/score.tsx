export { Score as default } from '@/features/account/score/Score'
