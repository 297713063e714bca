import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { MessageField } from '@/core/ui/MessageField'
import { space } from '@/core/ui/theme'
import { useWriting } from '@/core/ui/useWriting'
import { CompanyBadge } from '@/entities/company/CompanyBadge'
import { Avatar } from '@/entities/person/Avatar'
import { HandleField, TeamHandleField } from '@/entities/person/HandleField'
import { MentionList } from '@/entities/person/MentionList'

const NAMES = ['Asha Wanjiru', 'Brian Otieno', 'Kevin', 'Zawadi Njeri', 'Faith Achieng', '']

/** Suggestions come only to those who are signed in. */
export function KitPeople() {
  const [player, setPlayer] = useState('')
  const [opponent, setOpponent] = useState('')
  const writing = useWriting(...useState('Who plays tonight, '))
  return (
    <>
      <View style={styles.row}>
        {NAMES.map((name) => (
          <Avatar key={name} id={name} name={name} />
        ))}
      </View>
      <View style={styles.row}>
        <CompanyBadge name="Blue Finch Advisory" />
        <CompanyBadge name="& Partners" />
        <CompanyBadge name=" " size={32} />
      </View>
      <HandleField
        allowPhone
        kind="user"
        label="Player"
        hint="They get an invitation."
        value={player}
        onChange={setPlayer}
      />
      <TeamHandleField label="Opponent" value={opponent} onChange={setOpponent} />
      <MentionList writing={writing} />
      <View style={styles.row}>
        <MessageField {...writing.input} placeholder="Type @ to mention somebody" />
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.md },
})
