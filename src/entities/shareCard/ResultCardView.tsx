import type { Ref } from 'react'
import { StyleSheet, View } from 'react-native'
import QrCodeSvg from 'react-native-qrcode-svg'

import type { ShareCard } from '@/core/api/records/shareCard'
import { formatDate } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { LogoMark } from '@/core/ui/Logo'
import { colors } from '@/core/ui/theme'

import { CardBody } from './CardBody'
import { DESIGN_WIDTH, INSIDE, Line, PADDING, Unit } from './Line'
import { CARD_BADGE, cardHeight, type CardFormat } from './looks'
import { teamLink } from './teamLink'

const CODE = 52
const CODE_EDGE = 4
/** What is left beside the code. */
const FOOTER = INSIDE - CODE - 2 * CODE_EDGE - 10

type ResultCardViewProps = {
  ref?: Ref<View>
  card: ShareCard
  format: CardFormat
  /** In points. All on the card grows with it. */
  width: number
}

/** What a team shares of a match, as a picture. */
export function ResultCardView({ ref, card, format, width }: ResultCardViewProps) {
  const unit = width / DESIGN_WIDTH
  const isBest = card.type === 'mvp'
  const accent = isBest ? colors.gold : colors.lime
  return (
    <Unit value={unit}>
      <View
        ref={ref}
        collapsable={false}
        style={[
          styles.card,
          {
            width,
            height: cardHeight(format, width),
            padding: PADDING * unit,
          },
          isBest && { borderWidth: 4 * unit, padding: (PADDING - 4) * unit },
        ]}
      >
        <View style={styles.row}>
          <Line size={12} width={240} face="bold" spacing={1} color={accent}>
            {CARD_BADGE[card.type]}
          </Line>
          <View style={[styles.row, { gap: 5 * unit }]}>
            <LogoMark height={17 * unit} onDark />
            <Line size={13} face="display" spacing={2} color={colors.white}>
              ZUVO
            </Line>
          </View>
        </View>
        <View style={styles.body}>
          <CardBody card={card} format={format} accent={accent} />
        </View>
        <Footer card={card} unit={unit} accent={accent} />
      </View>
    </Unit>
  )
}

type FooterProps = { card: ShareCard; unit: number; accent: string }

function Footer({ card: { type, data }, unit, accent }: FooterProps) {
  const handle = data.teamHandle ?? data.team?.handle ?? ''
  const link = teamLink(handle)
  const isAhead = type === 'fixture'
  return (
    <View style={[styles.footer, { gap: 10 * unit }]}>
      <View style={styles.words}>
        {isAhead ? (
          <Line size={12} width={FOOTER} align="left">
            Come support us
          </Line>
        ) : data.date ? (
          <Line size={12} width={FOOTER} lines={2}>
            {joined(formatDate(data.date), data.venue)}
          </Line>
        ) : null}
        <Line size={12} width={FOOTER} color={accent}>
          {link.replace(/^https?:\/\//, '')}
        </Line>
      </View>
      {handle ? (
        <View style={[styles.code, { padding: CODE_EDGE * unit, borderRadius: 6 * unit }]}>
          <QrCodeSvg
            value={link}
            size={CODE * unit}
            color={colors.forest}
            backgroundColor={colors.white}
          />
        </View>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    borderRadius: 18,
    borderColor: colors.gold,
    backgroundColor: colors.forest,
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  body: { flex: 1, justifyContent: 'center' },
  footer: { flexDirection: 'row', alignItems: 'flex-end' },
  words: { flex: 1 },
  code: { backgroundColor: colors.white },
})
