export { ConnectionsScreen as default } from '@/features/people/connections/ConnectionsScreen'
