import { router } from 'expo-router'

export const openTeam = (id: string) => router.push({ pathname: '/team/[id]', params: { id } })
