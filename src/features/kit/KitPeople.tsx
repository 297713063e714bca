import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { SearchField } from '@/core/ui/SearchField'
import { space } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { CompanyBadge } from '@/entities/company/CompanyBadge'
import { Avatar } from '@/entities/person/Avatar'
import { SuggestionList } from '@/entities/person/SuggestionList'
import { useHandleSuggestions } from '@/entities/person/useHandleSuggestions'

const NAMES = ['Asha Wanjiru', 'Brian Otieno', 'Kevin', 'Zawadi Njeri', 'Faith Achieng', '']

/** Suggestions come only to those who are signed in. */
export function KitPeople() {
  const [text, setText] = useState('')
  const items = useHandleSuggestions(text.trim())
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
      <SearchField value={text} onChangeText={setText} placeholder="A name or @handle" />
      <SuggestionList items={items} onPick={({ name }) => showToast(name)} />
    </>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.md },
})
