import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native'

import type { ShareCard, ShareCards } from '@/core/api/records/shareCard'
import { isOpening } from '@/core/cache/isOpening'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { GROWS } from '@/core/ui/PageField'
import { TextLink } from '@/core/ui/TextLink'
import { colors, space, type } from '@/core/ui/theme'
import { CARD_FORMATS, CARD_NAME, FORMAT_LABEL, type CardFormat } from '@/entities/shareCard/looks'
import { ResultCardView } from '@/entities/shareCard/ResultCardView'
import { communitiesIn, myTeamsQuery } from '@/entities/team/queries'
import { POST_MAX_CHARS } from '@/rules'

import { captionOf, type Edited } from './captions'
import { useSharing } from './useSharing'

const WIDEST = { square: 340, portrait: 340, story: 260 }

const shortName = ({ type, data }: ShareCard) =>
  [CARD_NAME[type], data.player?.name ?? data.mvp?.name].filter(Boolean).join(' · ')

/** Both teams may have earned the same card. */
function nameOf(card: ShareCard, cards: readonly ShareCard[]): string {
  const name = shortName(card)
  const isOnly = cards.every((other) => other === card || shortName(other) !== name)
  const team = [card.data.home, card.data.away].find((side) => side?.id === card.teamId)
  return isOnly || !team ? name : `${name} · ${team.name}`
}

const AS_MADE: Record<string, string> = {}

/** Picks a card, shows it as it will look, and sends it where people are. */
export function SharePage({ cards, smsSent }: ShareCards) {
  const { width } = useWindowDimensions()
  const { id: matchId, first } = useLocalSearchParams<{ id: string; first?: string }>()
  const [chosen, setChosen] = useState<string>()
  const [format, setFormat] = useState<CardFormat>('square')
  // The phone may close the app behind the one that a card is shared to.
  const [captions, edit] = useKeptForm(`captions ${matchId}`, AS_MADE)
  const card =
    cards.find(({ id }) => id === chosen) ?? cards.find(({ type }) => type === first) ?? cards[0]
  if (!card) return null

  // What was made of other words, such as an earlier score, is no caption for these.
  const captionKey = `${card.id} ${captionOf(card, null)}`
  const edited = captions[captionKey] ?? null
  return (
    <View style={styles.page}>
      <Choices
        sideways
        values={cards.map(({ id }) => id)}
        labelOf={(id) => cards.flatMap((one) => (one.id === id ? nameOf(one, cards) : []))[0] ?? ''}
        selected={card.id}
        onPick={setChosen}
      />
      <Choices
        values={CARD_FORMATS}
        labelOf={(one) => FORMAT_LABEL[one]}
        selected={format}
        onPick={setFormat}
      />
      <View accessible role="img" aria-label={nameOf(card, cards)} style={styles.preview}>
        <ResultCardView
          card={card}
          format={format}
          width={Math.min(WIDEST[format], width - 2 * space.lg)}
        />
      </View>
      <Fields>
        <Text style={type.caption}>
          {`Caption (copied when you share — paste it in). X and the ZUVO wall use a ${POST_MAX_CHARS}-character version.`}
        </Text>
        <Field
          multiline
          aria-label="Caption"
          value={captionOf(card, edited)}
          onChangeText={(text) => edit({ [captionKey]: text })}
          style={[GROWS, styles.caption]}
        />
      </Fields>
      <ShareButtons card={card} edited={edited} format={format} onFormat={setFormat} />
      {smsSent ? <Text style={styles.told}>✓ Both squads were sent the result by SMS.</Text> : null}
    </View>
  )
}

type ShareButtonsProps = {
  card: ShareCard
  edited: Edited
  format: CardFormat
  onFormat: (format: CardFormat) => void
}

function ShareButtons({ card, edited, format, onFormat }: ShareButtonsProps) {
  const { copy, share, post, shareText, error, running } = useSharing(card, edited)
  const teams = useQuery(myTeamsQuery)
  const team = teams.data && communitiesIn(teams.data).find(({ id }) => id === card.teamId)
  const stateOf = (platform: typeof running) => ({
    loading: running === platform,
    disabled: running !== undefined,
  })
  return (
    <View style={styles.buttons}>
      <ErrorText>{error}</ErrorText>
      <Button
        title="📱 Share to WhatsApp"
        variant="mpesa"
        {...stateOf('whatsapp')}
        onPress={() => share('whatsapp', format)}
      />
      <Button
        title="📸 Share to Instagram"
        {...stateOf('instagram')}
        onPress={() => {
          onFormat('story')
          share('instagram', 'story')
        }}
      />
      <Button
        title={`📣 Post to ZUVO Wall${team ? ` as ${team.name}` : ''}`}
        {...stateOf('wall')}
        // A captain who is faster than the list of teams would post as themselves.
        disabled={running !== undefined || isOpening(teams)}
        onPress={() => post(format, team)}
      />
      <Button
        title="𝕏 Share to X"
        variant="secondary"
        {...stateOf('twitter')}
        onPress={() => share('twitter', format)}
      />
      <View style={styles.link}>
        <TextLink
          title="Or post text + link on X (no image)"
          disabled={running !== undefined}
          onPress={shareText}
        />
      </View>
      <Button
        title="⬇️ Save or share elsewhere"
        variant="secondary"
        {...stateOf('download')}
        onPress={() => share('download', format)}
      />
      {copy}
    </View>
  )
}

const styles = StyleSheet.create({
  page: { gap: space.lg },
  preview: { alignSelf: 'center' },
  caption: { height: 'auto', minHeight: 90, paddingBottom: space.md },
  buttons: { gap: space.md },
  link: { alignItems: 'center' },
  told: { ...type.note, color: colors.good, textAlign: 'center' },
})
