export { AddAdult as default } from '@/features/family/add/AddAdult'
