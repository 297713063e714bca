import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { HeadRow } from '@/core/ui/HeadRow'
import { space, type } from '@/core/ui/theme'

type BlockProps = {
  title: string
  /** What those who may can add to it. */
  link?: string | false
  onPress?: () => void
  children: ReactNode
}

/** One part of a team’s page. */
export const Block = ({ title, link, onPress = () => {}, children }: BlockProps) => (
  <View style={styles.block}>
    {link ? (
      <HeadRow link={link} onPress={onPress}>
        <Heading>{title}</Heading>
      </HeadRow>
    ) : (
      <Heading>{title}</Heading>
    )}
    {children}
  </View>
)

/** Stands in a part that has nothing to show, and says why. */
export const NothingYet = ({ children }: { children: string }) => (
  <Card>
    <Text style={type.bodyS}>{children}</Text>
  </Card>
)

const styles = StyleSheet.create({ block: { gap: space.md } })
