import { Text } from 'react-native'

import { type } from '@/core/ui/theme'
import { SPLIT_MAX_MEMBERS } from '@/rules'

type FullSplitProps = { picked: number; mates: number }

/** Why no more teammates can be picked to share a price; nothing as long as they can. */
export const FullSplit = ({ picked, mates }: FullSplitProps) =>
  picked === SPLIT_MAX_MEMBERS && mates > SPLIT_MAX_MEMBERS ? (
    <Text style={type.caption}>{`Up to ${SPLIT_MAX_MEMBERS} teammates can share a price.`}</Text>
  ) : null
