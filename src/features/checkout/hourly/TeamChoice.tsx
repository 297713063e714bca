import { StyleSheet, Text, View } from 'react-native'

import type { MyTeam } from '@/core/api/records/team'
import { useT } from '@/core/i18n/language'
import { Chip } from '@/core/ui/Chip'
import { Notice } from '@/core/ui/Notice'
import { space, type } from '@/core/ui/theme'

type TeamChoiceProps = {
  /** Those that the person may book for. */
  teams: MyTeam[]
  /** The team in use. */
  teamId?: string
  onChange: (teamId?: string) => void
}

/** Whom a pitch is for; nothing for people without a team to lead. */
export function TeamChoice({ teams, teamId, onChange }: TeamChoiceProps) {
  const t = useT()
  if (teams.length === 0) return null
  return (
    <View style={styles.choice}>
      <Text style={type.label}>{t('Booking for')}</Text>
      <View style={styles.chips}>
        <Chip label={t('Just me')} selected={!teamId} onPress={() => onChange(undefined)} />
        {teams.map(({ id, name }) => (
          <Chip
            key={id}
            label={`👥 ${name}`}
            selected={id === teamId}
            onPress={() => onChange(id)}
          />
        ))}
      </View>
      {teamId ? (
        <Text style={type.caption}>
          {t('Your squad gets an “Are you in?” poll for this game.')}
        </Text>
      ) : null}
    </View>
  )
}

/** Where the team was settled before: two teams meet. */
export const ChallengeNote = ({ team }: { team?: MyTeam }) => (
  <Notice tone="forest" text={`⚔️ Booking for your challenge${team ? ` · ${team.name}` : ''}.`} />
)

const styles = StyleSheet.create({
  choice: { gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
