import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { MapDot } from '@/core/map/MapDot'
import { MapPin } from '@/core/map/MapPin'
import { PinCards } from '@/core/map/PinCards'
import { RecentreButton } from '@/core/map/RecentreButton'
import { OFFER_LOOK, PhotoBadges } from '@/core/photos/PhotoBadges'
import { Badge } from '@/core/ui/Badge'
import { BandBadge } from '@/core/ui/BandBadge'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Divider } from '@/core/ui/Divider'
import { HeadRow } from '@/core/ui/HeadRow'
import { Meter } from '@/core/ui/Meter'
import { NavRow } from '@/core/ui/NavRow'
import { Notice } from '@/core/ui/Notice'
import { Nudge } from '@/core/ui/Nudge'
import { Picture } from '@/core/ui/Picture'
import { Row } from '@/core/ui/Row'
import { Section } from '@/core/ui/Section'
import { activity, bandColor, category, colors, radius, space, tone, type } from '@/core/ui/theme'
import { TileRow } from '@/core/ui/TileRow'
import { showToast } from '@/core/ui/toast'

import { samplePhotosQuery } from './samplePhotos'

const plain = { selected: false, sponsored: false }
const press = () => showToast('Pressed')

export const KitCards = () => (
  <>
    <Card>
      <Caption>PRICE</Caption>
      <Row label="Rental · 2 hours" value="KES 2,000" />
      <Row label="Platform and protection fees" value="KES 300" />
      <Divider />
      <Row label="You pay" value="KES 2,300" strong />
      <Meter value={700} of={2300} color={colors.success} />
      <Notice inset tone="amber" text="A notice within a card." />
    </Card>
    <Card onPress={press}>
      <Text style={type.h3}>A card to press</Text>
      <Text style={type.bodyS}>It gives way under the finger.</Text>
    </Card>
    <Notice tone="green" title="✅ Booking confirmed!" />
    <Notice tone="amber" caption="UNDER 18" text="Somebody needs to know this before they go on." />
    <Notice tone="red" title="Please try again" text="The photo of your ID was too dark to read." />
    <Notice tone="forest" title="🪪 Verify your identity" text="It takes about 2 minutes.">
      <Button variant="secondary" title="Verify my ID →" onPress={press} />
    </Notice>
    <Nudge
      icon="🎯"
      title="Tell us what you’re into"
      text="Football, yoga, hikes, concerts… pick a few for picks that fit."
      onPress={press}
    />
    <View style={styles.wrap}>
      <Badge look={tone.green}>● Live</Badge>
      <Badge look={tone.amber}>in 20 min</Badge>
      <Badge>📷 6</Badge>
    </View>
    <View style={styles.wrap}>
      {Object.keys(bandColor).map((band, index) => (
        <BandBadge key={band} band={band} label={band} score={920 - index * 100} />
      ))}
    </View>
    <View style={styles.wrap}>
      <MapPin icon="⚽" color={category.sports.tint} text="2.6K" unit="/h" {...plain} />
      <MapPin icon="⚽" color={category.sports.tint} text="2.6K" unit="/h" {...plain} sponsored />
      <MapPin icon="🎤" color={activity.event.color} text="Free" {...plain} selected />
    </View>
    <View style={styles.ground}>
      <PinCards
        cards={['Sunrise yoga', 'Evening yoga'].map((title) => ({
          key: title,
          card: (
            <Card>
              <Text style={type.title}>{title}</Text>
            </Card>
          ),
        }))}
      />
    </View>
    <View style={styles.wrap}>
      <RecentreButton onPress={press} />
      {Object.entries(category).map(([key, { color }]) => (
        <MapDot key={key} color={color} />
      ))}
    </View>
  </>
)

export const KitRows = () => (
  <View style={styles.ground}>
    <Section title="Your places" count={2} note="What belongs to all of these stands below them.">
      <NavRow icon="wallet" title="Wallet" value="KES 1,250" onPress={press} />
      <NavRow icon="bell" title="Notifications" badge={3} onPress={press} />
      <NavRow icon="user" title="Verify your ID" sub="About 2 minutes" attention onPress={press} />
      <NavRow icon="user" title="Download my data" busy onPress={press} />
      <NavRow icon="user" title="Delete my account" destructive onPress={press} />
    </Section>
    <HeadRow link="Clear" label="Clear recent searches" onPress={press}>
      <Caption>RECENT SEARCHES</Caption>
    </HeadRow>
    <Tiles />
  </View>
)

function Tiles() {
  const { data: photos = [] } = useQuery(samplePhotosQuery)
  return (
    <View style={styles.bleed}>
      <TileRow
        title="Pitches"
        items={photos}
        onSeeAll={press}
        renderTile={({ id, cloudinaryVersions }, width) => (
          <View key={id}>
            <Picture path={cloudinaryVersions.card} style={[styles.tile, { width }]} />
            <PhotoBadges badges={[{ text: '−20%', ...OFFER_LOOK }, { text: '★ 4.8' }]} />
          </View>
        )}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  ground: { margin: -space.lg, padding: space.lg, backgroundColor: colors.page },
  bleed: { marginTop: space.lg, marginHorizontal: -space.lg },
  tile: { height: 120, borderRadius: radius.md },
})
