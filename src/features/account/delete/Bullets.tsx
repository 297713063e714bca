import { Text } from 'react-native'

import { type } from '@/core/ui/theme'

export const Bullets = ({ lines }: { lines: readonly string[] }) =>
  lines.map((line) => (
    <Text key={line} style={type.body}>
      {`• ${line}`}
    </Text>
  ))
