import { fireEvent, screen, showPart } from '@test/openApp'
import { press } from '@test/person'
import { never } from '@test/sandboxWhere'

import { RenameCard } from './RenameCard'

test('while a list’s new name is saved, no other one can be typed', async () => {
  const save = async () => void (await never())
  showPart(<RenameCard name="Weekends" onSave={save} onCancel={() => {}} />)
  const name = screen.getByLabelText('List name')
  fireEvent.changeText(name, 'Weekends away')
  await press('Save')
  expect(name).toBeDisabled()
})
