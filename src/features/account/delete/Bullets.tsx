import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'

export const Bullets = ({ lines }: { lines: readonly string[] }) =>
  lines.map((line) => (
    <Prose key={line} style={type.body}>
      {`• ${line}`}
    </Prose>
  ))
