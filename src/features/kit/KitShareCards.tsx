import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { Chip } from '@/core/ui/Chip'
import { space } from '@/core/ui/theme'
import { CARD_FORMATS, FORMAT_LABEL, type CardFormat } from '@/entities/shareCard/looks'
import { ResultCardView } from '@/entities/shareCard/ResultCardView'

import { SAMPLE_CARDS } from './sampleCards'

export function KitShareCards() {
  const [format, setFormat] = useState<CardFormat>('square')
  const [isHard, setHard] = useState(false)
  return (
    <>
      <View style={styles.chips}>
        {CARD_FORMATS.map((one) => (
          <Chip
            key={one}
            label={FORMAT_LABEL[one]}
            selected={one === format}
            onPress={() => setFormat(one)}
          />
        ))}
        <Chip label="Long names" selected={isHard} onPress={() => setHard(!isHard)} />
      </View>
      {SAMPLE_CARDS[isHard ? 'hard' : 'usual'].map((card) => (
        <ResultCardView key={card.id} card={card} format={format} width={300} />
      ))}
    </>
  )
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
