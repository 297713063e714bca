import type { FlashListRef } from '@shopify/flash-list'
import { useEffect, useRef } from 'react'
import type { LayoutChangeEvent } from 'react-native'

import type { ChatMessage } from '@/core/api/records/chat'

import type { ChatRow } from '../bubbles/chatRows'

/** Whoever is no further from the last message than this is looking at it. */
const NEAR = 48

/**
 * For the list of a conversation, which begins at its end. Who is there stays there, whatever comes
 * and however much room is left; who reads further up isn't moved but by a message of their own.
 */
export function useStayAtTheEnd(messages: readonly ChatMessage[], myId?: string) {
  const list = useRef<FlashListRef<ChatRow>>(null)
  const showEnd = () => void list.current?.scrollToEnd({ animated: false })

  const last = messages.at(-1)
  const ownLast = last?.senderId === myId ? last?.id : undefined
  const shownOwn = useRef(ownLast)
  useEffect(() => {
    if (ownLast && ownLast !== shownOwn.current) void list.current?.scrollToEnd({ animated: false })
    shownOwn.current = ownLast
  }, [ownLast])

  const height = useRef(0)
  /** The keyboard, and what is being written, must not cover the last message. */
  const onLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    const before = height.current
    height.current = layout.height
    if (!list.current || before === 0) return
    const whole = list.current.getChildContainerDimensions().height
    const isAtTheEnd = whole - list.current.getAbsoluteLastScrollOffset() - before < NEAR
    if (isAtTheEnd) showEnd()
  }

  return {
    list,
    onLayout,
    onLoad: showEnd,
    maintainVisibleContentPosition: FROM_THE_END,
  }
}

const FROM_THE_END = {
  startRenderingFromBottom: true,
  autoscrollToBottomThreshold: 0.2,
  animateAutoScrollToBottom: false,
}
