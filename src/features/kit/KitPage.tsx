import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { Logo } from '@/core/ui/Logo'
import { Missing } from '@/core/ui/Missing'
import { QrCode } from '@/core/ui/QrCode'
import { colors, radius, space } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'

import { KitActivities } from './KitActivities'
import { KitAttachments } from './KitAttachments'
import { KitButtons } from './KitButtons'
import { KitCards, KitRows } from './KitCards'
import { KitChoices, KitDays, KitFilters } from './KitChoices'
import { KitFigures } from './KitFigures'
import { KitFields, KitPapers, KitSearch, KitSteppers } from './KitForms'
import { KitList } from './KitList'
import { KitColours, KitIcons, KitLogos, KitWords } from './KitLook'
import { KitLoadStates, KitMessages } from './KitMessages'
import { KitPeople } from './KitPeople'
import { KitPhotos } from './KitPhotos'
import { KitPicker } from './KitPicker'
import { KitPickup } from './KitPickup'
import { KitPins } from './KitPins'
import { KitShareCards } from './KitShareCards'
import { KitMatches, KitSports } from './KitSports'

const PARTS: readonly [title: string, Part: () => ReactNode][] = [
  ['Words', KitWords],
  ['Colours', KitColours],
  ['Buttons', KitButtons],
  ['Fields', KitFields],
  ['Search', KitSearch],
  ['Steppers', KitSteppers],
  ['Choices', KitChoices],
  ['Days and hours', KitDays],
  ['Filters', KitFilters],
  ['Cards and notices', KitCards],
  ['Rows', KitRows],
  ['Figures', KitFigures],
  ['Papers', KitPapers],
  ['Questions and messages', KitMessages],
  ['Load states', KitLoadStates],
  ['A pin on a map', KitPins],
  ['Photos', KitPhotos],
  ['Photos that are sent', KitPicker],
  ['People and companies', KitPeople],
  ['Teams', KitSports],
  ['Matches', KitMatches],
  ['Cards to share', KitShareCards],
  ['Games that need players', KitPickup],
  ['Attached to a post', KitAttachments],
  ['Activities', KitActivities],
  ['List', KitList],
  ['Icons', KitIcons],
  ['Logo', KitLogos],
  ['QR code', () => <QrCode value="https://zuvo.test/kit" size={160} label="Sample code" />],
]

/** The whole kit in all its states, to look at while working on it. Not part of the product. */
export const KitPage = () => (
  <BarPage>
    <BarContent>
      <Logo />
      {PARTS.map(([title, Part]) => (
        <View key={title} style={styles.part}>
          <Heading size="h2">{title}</Heading>
          <View style={styles.panel}>
            <Part />
          </View>
        </View>
      ))}
    </BarContent>
    <BottomBar>
      <Missing>What is still missing stands here, above the button that goes on.</Missing>
      <Button title="Stays in sight" onPress={() => showToast('Pressed')} />
    </BottomBar>
  </BarPage>
)

const styles = StyleSheet.create({
  part: { marginTop: space.lg, gap: space.md },
  panel: {
    gap: space.md,
    padding: space.lg,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
  },
})
