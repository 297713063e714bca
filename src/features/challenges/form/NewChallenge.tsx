import { useLocalSearchParams } from 'expo-router'

import { Counter } from './Counter'
import { FirstChallenge } from './FirstChallenge'

type Params = {
  /** Answers a challenge with other times. */
  mode?: 'counter'
  id?: string
  type?: 'direct' | 'open'
  /** The team that sends a new one. */
  teamId?: string
  opponent?: string
}

/** A team says when it could play: to one team, to any, or in answer to one. */
export function NewChallenge() {
  const { mode, id, type = 'direct', teamId, opponent } = useLocalSearchParams<Params>()
  return mode === 'counter' && id ? (
    <Counter id={id} />
  ) : (
    <FirstChallenge isOpen={type === 'open'} teamId={teamId} opponent={opponent} />
  )
}
