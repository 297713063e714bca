export { OpenTeen as default } from '@/features/family/add/OpenTeen'
