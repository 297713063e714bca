import { useState, type ComponentProps } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import { joined } from '@/core/format/lines'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Live } from '@/core/ui/Live'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { TextLink } from '@/core/ui/TextLink'
import { colors, radius, space, type } from '@/core/ui/theme'
import { handleIn } from '@/rules'

import { SuggestionList, SuggestionMark } from './SuggestionList'
import {
  useHandleSuggestionsState,
  type HandleSuggestion,
  type TeamFilter,
} from './useHandleSuggestions'

type HandleFieldProps = Pick<
  ComponentProps<typeof Field>,
  'label' | 'hint' | 'placeholder' | 'autoFocus'
> & {
  kind: 'user' | 'team'
  /** A name on the way to a handle, the handle once somebody is picked, or a phone number. */
  value: string
  onChange: (text: string) => void
  /** Ids of those who can’t be meant. */
  exclude?: readonly string[]
  filter?: TeamFilter
  /** Takes a phone number as well, of somebody who isn’t on ZUVO yet. */
  allowPhone?: boolean
}

/** Whether a phone number is being typed, be it a whole one or not. */
export const isPhone = (text: string) => /^[+\d][\d\s]*$/.test(text.trim())

/** Takes one person or team, by name or handle. */
export function HandleField(props: HandleFieldProps) {
  const { kind, value, onChange, exclude = [], filter, allowPhone = false, ...field } = props
  const [picked, setPicked] = useState<HandleSuggestion>()
  const typed = handleIn(value)
  const isSearching = !(allowPhone && isPhone(value)) && picked?.handle !== typed
  const found = useHandleSuggestionsState(isSearching ? typed : null, kind, filter)
  const items = found.items.filter((item) => item.kind === kind && !exclude.includes(item.id))
  const isShown = picked?.handle === typed

  const change = (text: string) => {
    if (handleIn(text) !== picked?.handle) setPicked(undefined)
    onChange(text)
  }
  const pick = (item?: HandleSuggestion) => {
    setPicked(item)
    onChange(item?.handle ?? '')
  }
  return (
    <Field
      placeholder={`Type a ${kind === 'team' ? 'team name' : 'name'} or @handle`}
      {...field}
      hint={isShown ? undefined : field.hint}
      autoCapitalize="none"
      autoCorrect={false}
      value={value}
      onChangeText={change}
    >
      {isShown ? (
        <Picked item={picked} onClear={() => pick()} />
      ) : items.length > 0 ? (
        <SuggestionList items={items} onPick={pick} style={styles.list} />
      ) : (
        <NobodyYet {...props} found={found} typed={typed} />
      )}
    </Field>
  )
}

type TeamHandleFieldProps = Omit<HandleFieldProps, 'kind' | 'exclude'> & {
  /** The team that others are to meet. */
  excludeTeamId?: string
}

export const TeamHandleField = ({ excludeTeamId, ...field }: TeamHandleFieldProps) => (
  <HandleField {...field} kind="team" exclude={excludeTeamId ? [excludeTeamId] : []} />
)

type NobodyYetProps = Pick<HandleFieldProps, 'kind' | 'filter' | 'allowPhone'> & {
  found: ReturnType<typeof useHandleSuggestionsState>
  typed: string
}

/** Why there is nobody to pick. */
function NobodyYet({ kind, filter, allowPhone, found, typed }: NobodyYetProps) {
  const { error, loading, settled, refetch } = found
  if (error) {
    return (
      <>
        <ErrorText>
          {`Couldn’t load ${kind === 'team' ? 'teams' : 'people'}: ${errorMessage(error)}`}
        </ErrorText>
        <TextLink title="Try again" onPress={() => void refetch()} />
      </>
    )
  }
  if (loading) return <Text style={styles.note}>Searching…</Text>
  if (!settled || typed.length < 2) return null
  const team = [filter?.format, 'public team'].filter(Boolean).join(' ')
  return (
    <Live>
      <Text style={styles.note}>
        {kind === 'team'
          ? `No ${team} matches “${typed}”. Private teams can’t be found — ask their captain for the exact handle.`
          : `Nobody matches “${typed}”.${allowPhone ? ' Not on ZUVO yet? Use their phone number instead.' : ''}`}
      </Text>
    </Live>
  )
}

function Picked({ item, onClear }: { item: HandleSuggestion; onClear: () => void }) {
  return (
    <View style={styles.picked}>
      <SuggestionMark {...item} />
      <View style={styles.names}>
        <Text style={type.title}>{`✓ ${item.name}`}</Text>
        <Prose style={type.caption}>{joined(`@${item.handle}`, item.sub)}</Prose>
      </View>
      <Pressable
        role="button"
        aria-label={`Clear ${item.kind === 'team' ? 'team' : 'person'}`}
        hitSlop={space.md}
        onPress={onClear}
      >
        <Text style={type.h3}>✕</Text>
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  list: { marginTop: space.sm, borderWidth: 1, borderTopWidth: 1, borderRadius: radius.md },
  picked: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    marginTop: space.sm,
    padding: space.md,
    borderWidth: 1,
    borderColor: colors.forestLight,
    borderRadius: radius.md,
    backgroundColor: colors.forestTint,
  },
  names: { flex: 1 },
  note: { ...type.caption, marginTop: space.xs },
})
