import { Choices } from '@/core/ui/Choices'
import { Prose } from '@/core/ui/Prose'
import { StepperRow } from '@/core/ui/Stepper'
import { type } from '@/core/ui/theme'
import { STAY_ROOM_MAX_GUESTS } from '@/rules'

import { FormPart, type StayPartProps } from './FormPart'
import { includedGuests, isRoom, mostGuests } from './stayForm'

const MOST_ROOMS = 20
const MOST_BEDS_IN_A_ROOM = 2

/** What the place has, and for how many. */
export function Rooms({ category, form, change }: StayPartProps) {
  const { maxGuests, baseGuests } = form
  return (
    <FormPart title="The place">
      {isRoom(category) ? (
        <>
          <Prose style={type.bodyS}>
            {`A private room in your home, with you there. Up to ${STAY_ROOM_MAX_GUESTS} guests.`}
          </Prose>
          <StepperRow
            compact
            title="Beds in the room"
            value={form.beds}
            max={MOST_BEDS_IN_A_ROOM}
            onChange={(beds) => change({ beds })}
          />
          <Choices
            label="Bathroom"
            values={[true, false]}
            labelOf={(isTheirs) => (isTheirs ? 'Their own' : 'Shared with you')}
            selected={form.privateBathroom ?? undefined}
            onPick={(privateBathroom) => change({ privateBathroom })}
          />
        </>
      ) : (
        <>
          <StepperRow
            compact
            title="Bedrooms (0 = studio)"
            value={form.bedrooms}
            min={0}
            max={MOST_ROOMS}
            onChange={(bedrooms) => change({ bedrooms })}
          />
          <StepperRow
            compact
            title="Beds"
            value={form.beds}
            max={MOST_ROOMS}
            onChange={(beds) => change({ beds })}
          />
          <StepperRow
            compact
            title="Bathrooms"
            value={form.bathrooms}
            max={MOST_ROOMS}
            onChange={(bathrooms) => change({ bathrooms })}
          />
        </>
      )}
      <StepperRow
        compact
        title="Sleeps up to"
        value={maxGuests}
        max={mostGuests(category)}
        onChange={(most) =>
          change({ maxGuests: most, ...(baseGuests > most && { baseGuests: most }) })
        }
      />
      <StepperRow
        compact
        title="Guests in the nightly price"
        value={includedGuests(form)}
        max={maxGuests}
        onChange={(included) => change({ baseGuests: included })}
      />
    </FormPart>
  )
}
