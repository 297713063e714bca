import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import { withWholeAmounts } from '@/core/format/lines'
import { colors, font, type } from '@/core/ui/theme'
import { openHandle } from '@/entities/person/openHandle'

import { piecesOf } from './pieces'

export const openTag = (tag: string) => router.push({ pathname: '/tag/[tag]', params: { tag } })

type PostTextProps = {
  text: string
  /** The post is what its page is about. */
  large?: boolean
  /** Cuts it after so many lines. */
  lines?: number
}

/** What somebody wrote, with links to those whom it mentions and to its tags. */
export const PostText = ({ text, large = false, lines }: PostTextProps) => (
  <Text numberOfLines={lines} style={large ? type.lead : type.body}>
    {piecesOf(text).map((piece, index) =>
      piece.to ? (
        <Text
          key={index}
          role="link"
          style={styles.link}
          onPress={() =>
            piece.to === 'handle' ? void openHandle(piece.name) : openTag(piece.name)
          }
        >
          {piece.text}
        </Text>
      ) : (
        withWholeAmounts(piece.text)
      ),
    )}
  </Text>
)

const styles = StyleSheet.create({
  link: { fontFamily: font.semibold, color: colors.info },
})
