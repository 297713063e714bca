import type { ReactElement } from 'react'
import {
  FlatList,
  Platform,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollViewProps,
} from 'react-native'

type PhotoPagerProps<Photo> = {
  photos: readonly Photo[]
  /** Of each page; also the pager's own. */
  width: number
  start?: number
  scrollEnabled?: boolean
  renderPhoto: (photo: Photo, index: number) => ReactElement
  /** The page on which a swipe came to rest, from 0. */
  onPage: (page: number) => void
  /** For photos that take gestures of their own: a scroll view that shares the finger with them. */
  renderScrollComponent?: (props: ScrollViewProps) => ReactElement<ScrollViewProps>
}

/** Photos side by side, one page each. Loads only those next to the one shown. */
export function PhotoPager<Photo extends { id: string }>({
  photos,
  width,
  start = 0,
  scrollEnabled,
  renderPhoto,
  onPage,
  renderScrollComponent,
}: PhotoPagerProps<Photo>) {
  const rest = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    onPage(Math.round(nativeEvent.contentOffset.x / width))

  return (
    <FlatList
      horizontal
      pagingEnabled
      showsHorizontalScrollIndicator={false}
      data={photos}
      keyExtractor={(photo) => photo.id}
      renderItem={({ item, index }) => renderPhoto(item, index)}
      getItemLayout={(_, index) => ({ length: width, offset: width * index, index })}
      initialScrollIndex={start}
      initialNumToRender={1}
      maxToRenderPerBatch={2}
      windowSize={3}
      scrollEnabled={scrollEnabled}
      onMomentumScrollEnd={rest}
      // Browsers don't tell when a swipe comes to rest.
      onScroll={Platform.OS === 'web' ? rest : undefined}
      renderScrollComponent={renderScrollComponent}
      style={{ width }}
    />
  )
}
