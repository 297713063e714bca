export { Follows as default } from '@/features/people/follows/Follows'
