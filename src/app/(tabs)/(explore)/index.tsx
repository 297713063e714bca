export { Explore as default } from '@/features/discovery/Explore'
