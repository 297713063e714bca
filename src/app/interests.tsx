export { Interests as default } from '@/features/welcome/Interests'
