import { useQuery } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'

import { useAuth } from '@/core/session/AuthProvider'
import { Caption } from '@/core/ui/Caption'
import { Chip } from '@/core/ui/Chip'
import { space } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'
import { communitiesIn, myTeamsQuery } from '@/entities/team/queries'
import { TeamBadge } from '@/entities/team/TeamBadge'

/** The teams in whose name somebody may post. */
function useVoices() {
  const { data } = useQuery(myTeamsQuery)
  return data ? communitiesIn(data) : []
}

type Author = {
  /** Null for people themselves. */
  teamId: string | null
}

/** Lets captains choose in whose name they post. Others post as themselves. */
export function PostAs({
  teamId,
  onChange,
}: Author & { onChange: (teamId: string | null) => void }) {
  const { me } = useAuth()
  const teams = useVoices()
  if (teams.length === 0) return null
  return (
    <View style={styles.choice}>
      <Caption>POST AS</Caption>
      <View style={styles.chips}>
        <Chip
          label={me?.handle ? `@${me.handle}` : 'me'}
          selected={teamId === null}
          onPress={() => onChange(null)}
        />
        {teams.map(({ id, name }) => (
          <Chip key={id} label={name} selected={teamId === id} onPress={() => onChange(id)} />
        ))}
      </View>
    </View>
  )
}

export function OwnAvatar() {
  const { me } = useAuth()
  return <Avatar id={me?.id ?? 'me'} name={me?.full_name ?? 'Me'} uri={me?.avatar_url} />
}

/** The picture that the post will have beside it. */
export function AuthorMark({ teamId }: Author) {
  const team = useVoices().find(({ id }) => id === teamId)
  return teamId ? <TeamBadge name={team?.name ?? 'T'} size={40} /> : <OwnAvatar />
}

const styles = StyleSheet.create({
  choice: { gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
