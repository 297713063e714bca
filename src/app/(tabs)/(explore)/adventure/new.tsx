export { NewAdventure as default } from '@/features/activities/create/NewAdventure'
