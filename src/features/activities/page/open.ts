/*
 * Pushes the ticket, join and contribute screens, so their paths and parameter names are kept in
 * one place.
 */
import { router } from 'expo-router'

export const openTicket = (id: string) =>
  router.push({ pathname: '/adventure/ticket/[id]', params: { id } })

export const openJoin = (adventureId: string, sessionId: string) =>
  router.push({ pathname: '/adventure/join', params: { adventureId, sessionId } })

export const openContribute = (adventureId: string) =>
  router.push({ pathname: '/event/contribute', params: { adventureId } })
