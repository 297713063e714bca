import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import type { ListingCategory } from '@/rules'

import type { StayForm } from './stayForm'

export type StayPartProps = {
  category: ListingCategory
  form: StayForm
  change: (part: Partial<StayForm>) => void
}

type FormPartProps = { title: string; note?: string; children: ReactNode }

/** What belongs together in a long form, under a heading. */
export const FormPart = ({ title, note, children }: FormPartProps) => (
  <Card style={styles.part}>
    <View style={styles.head}>
      <Heading>{title}</Heading>
      {note ? <Prose style={type.caption}>{note}</Prose> : null}
    </View>
    {children}
  </Card>
)

const styles = StyleSheet.create({
  part: { gap: space.lg },
  head: { gap: space.xs },
})
