export { JoinAdventure as default } from '@/features/activities/join/JoinAdventure'
