import { screen } from '@testing-library/react-native'
import type { ReactTestRendererJSON } from 'react-test-renderer'

import { asRead } from '../asRead'

type Node = ReactTestRendererJSON | string

/** Where a finger taps. */
export type Spot = { pageX: number; pageY: number }
type Tap = { nativeEvent: Spot & { timestamp: number } }

export type Button = { name: string; tap: (tap: Tap) => void }
export type Switch = { name: string; isOn: boolean; flip: () => void }
export type Field = { name: string; value: string; type: (text: string) => void }

export type Seen = {
  texts: string[]
  buttons: Button[]
  switches: Switch[]
  fields: Field[]
  /** A question lies over the screen, and the buttons are its answers. */
  isAsked: boolean
  /** What puts it away without an answer: the back button, and a tap beside it. */
  waysOut: Button['tap'][]
  isLoading: boolean
}

const BUTTONS = ['button', 'radio', 'checkbox']

const textOf = (node: Node): string =>
  typeof node === 'string' ? asRead(node) : (node.children ?? []).map(textOf).join('')

const nothing = () => ({ buttons: [], switches: [], fields: [], isLoading: false })

/** What lies open before the person: no screen behind it, and nothing behind a question. */
export function look(): Seen {
  const seen: Seen = { ...nothing(), texts: [], isAsked: false, waysOut: [] }
  const visit = (node: Node) => {
    if (typeof node === 'string') return
    const { type, props, children } = node
    if (props['aria-hidden'] === true) {
      if (seen.isAsked && props.onClick) seen.waysOut.push(props.onClick)
      return
    }
    if (type === 'Modal') {
      Object.assign(seen, nothing(), { isAsked: true, waysOut: [props.onRequestClose] })
    }
    if (type === 'ActivityIndicator') seen.isLoading = true
    if (type === 'Text') seen.texts.push(textOf(node))
    // Words within a line are pressed without a frame of their own.
    const { onPress, onClick = onPress, accessibilityState = {} } = props
    const spoken = props['aria-label'] ?? props.accessibilityLabel
    const { disabled, selected, checked } = accessibilityState
    const isButton = BUTTONS.includes(props.role ?? props.accessibilityRole)
    if (isButton && onClick && !disabled && !selected && !checked) {
      seen.buttons.push({ name: spoken ?? textOf(node), tap: onClick })
    }
    if (type === 'AndroidSwitch' && props.enabled) {
      const flip = () => props.onChange({ nativeEvent: { value: !props.on } })
      seen.switches.push({ name: spoken, isOn: props.on, flip })
    }
    if (type === 'TextInput') {
      const { value = '', onChangeText } = props
      seen.fields.push({ name: spoken ?? '', value, type: onChangeText })
    }
    children?.forEach(visit)
  }
  const drawn = screen.toJSON()
  for (const node of Array.isArray(drawn) ? drawn : [drawn]) if (node) visit(node)
  return seen
}
