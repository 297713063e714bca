import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import type { CurrentUser } from '@/core/api/records/user'
import { chooseSquarePhoto } from '@/core/photos/photos'
import { uploadAvatar } from '@/core/photos/uploads'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Pressable } from '@/core/ui/Pressable'
import { colors, emoji, space, type } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'

import { useShowEverywhere } from './useShowEverywhere'

/** Shows somebody their photo. A new one counts at once, apart from the rest of the form. */
export function ProfilePhoto({ me: { id, full_name, avatar_url } }: { me: CurrentUser }) {
  const { run, busy, error } = useAction()
  const showEverywhere = useShowEverywhere()

  const pick = () =>
    run(async () => {
      const photo = await chooseSquarePhoto()
      if (!photo) return
      await uploadAvatar(photo)
      await showEverywhere()
    })
  const remove = () =>
    run(async () => {
      await api('DELETE', '/users/me/avatar')
      await showEverywhere()
    })

  return (
    <View style={styles.block}>
      <Pressable
        role="button"
        aria-label={avatar_url ? 'Change your profile photo' : 'Add a profile photo'}
        disabled={busy}
        onPress={() => void pick()}
      >
        <Avatar id={id} name={full_name || '?'} uri={avatar_url} size={96} />
        <View style={styles.camera}>
          <Text allowFontScaling={false} style={emoji(16)}>
            📷
          </Text>
        </View>
      </Pressable>
      <View style={styles.buttons}>
        <Button
          title={avatar_url ? 'Change photo' : 'Add a photo'}
          variant="text"
          loading={busy}
          onPress={() => void pick()}
        />
        {avatar_url ? (
          <Button title="Remove" variant="text" disabled={busy} onPress={() => void remove()} />
        ) : null}
      </View>
      <Text style={styles.note}>
        Shown on your profile, your posts and in Community. A clear photo of your face helps
        teammates and hosts recognise you.
      </Text>
      <ErrorText>{error}</ErrorText>
    </View>
  )
}

const styles = StyleSheet.create({
  block: { alignItems: 'center' },
  camera: {
    position: 'absolute',
    right: -4,
    bottom: -4,
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    borderWidth: 1,
    borderColor: colors.border,
  },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: space.sm },
  note: { ...type.caption, textAlign: 'center', maxWidth: 320 },
})
