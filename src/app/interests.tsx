export { Interests as default } from '@/features/welcome/interests/Interests'
