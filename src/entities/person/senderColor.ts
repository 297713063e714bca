import { colors, personColors } from '@/core/ui/theme'

/** A colour for whoever has this id: the same on every phone, also beside their messages. */
export function senderColor(id: string | null | undefined): string {
  if (!id) return colors.muted
  let hash = 0
  for (let index = 0; index < id.length; index++) {
    hash = (Math.imul(hash, 31) + id.charCodeAt(index)) >>> 0
  }
  return personColors[hash % personColors.length] ?? colors.muted
}
