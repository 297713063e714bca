/*
 * Draws the filter sheet for activities from a draft that FilterFrame passes to its children,
 * together with a function to change it. Each control reads one field of the draft and hands back
 * only that field, so the controls don't need to know of each other. Mode and located decide which
 * groups are there: distance needs a known place, format is for events, difficulty for adventures
 * and passes for classes. A group that isn't drawn leaves its field in the draft as it was.
 */
import type { ComponentProps } from 'react'

import { useT } from '@/core/i18n/language'
import { FilterChoice, FilterFrame, FilterGroup, RatingChoice } from '@/core/ui/FilterFrame'
import { SubChip } from '@/core/ui/SubChip'
import { NO_ACTIVITY_FILTERS, type ActivityFilters } from '@/entities/activity/activityFilters'
import { KIND_NOUNS } from '@/entities/activity/looks'
import { DIFFICULTIES, DIFFICULTY_LABEL, type AdventureKind, formatKes } from '@/rules'

/**
 * FilterFrame is generic, so it is bound to ActivityFilters before its props are picked. Only what
 * the parent has to supply is taken over; none and showing are left out because they are set here.
 */
type ActivityFilterSheetProps = Pick<
  ComponentProps<typeof FilterFrame<ActivityFilters>>,
  'visible' | 'value' | 'onApply' | 'onClose' | 'countFor'
> & {
  /**
   * Also picks the noun on the button: 1 result takes the first of the pair in KIND_NOUNS, while 0
   * or 2 take the second.
   */
  mode: AdventureKind
  /** It is known where the person is. */
  located: boolean
}

/** What activities must be like. */
export function ActivityFilterSheet({ mode, located, ...sheet }: ActivityFilterSheetProps) {
  // Options are pairs of value and label. Null means no limit, whereas a price of 0 is a limit of
  // its own, "Free". Pairs made with map need "as const", or TypeScript would widen each to an
  // array of mixed values.
  const t = useT()
  // The draft keeps whole shillings, but formatKes takes cents: under(500) formats 50,000.
  const under = (kes: number) => t('Under {kes}', { kes: formatKes(kes * 100) })
  return (
    <FilterFrame
      {...sheet}
      none={NO_ACTIVITY_FILTERS}
      showing={(n) => t('Show {n} {what}', { n, what: KIND_NOUNS[mode][n === 1 ? 0 : 1] })}
    >
      {(draft, change) => (
        <>
          <FilterChoice
            title={t('When')}
            options={[
              ['any', t('Any time')],
              ['today', t('Today')],
              ['weekend', t('This weekend')],
              ['week', t('This week')],
              ['month', t('Next 30 days')],
            ]}
            value={draft.when}
            onChange={(when) => change({ when })}
          />
          <FilterChoice
            title={t(mode === 'class' ? 'Price per class' : 'Ticket price')}
            options={[
              [null, t('Any')],
              [0, t('Free')],
              [500, under(500)],
              [1000, under(1000)],
              [2500, under(2500)],
            ]}
            value={draft.maxKes}
            onChange={(maxKes) => change({ maxKes })}
          />
          <RatingChoice value={draft.minRating} onChange={(minRating) => change({ minRating })} />
          {located && (
            <FilterChoice
              title={t('Distance')}
              options={[
                [null, t('Anywhere')],
                ...[5, 10, 25].map((km) => [km, t('Within {km} km', { km })] as const),
              ]}
              value={draft.maxKm}
              onChange={(maxKm) => change({ maxKm })}
            />
          )}
          {mode === 'event' && (
            <FilterChoice
              title={t('Format')}
              options={[
                ['any', t('Any')],
                ['in_person', t('In person')],
                ['online', t('🌐 Online')],
              ]}
              value={draft.format}
              onChange={(format) => change({ format })}
            />
          )}
          {mode === 'adventure' && (
            <FilterChoice
              title={t('Difficulty')}
              options={[
                [null, t('Any')],
                ...DIFFICULTIES.map((key) => [key, t(DIFFICULTY_LABEL[key])] as const),
              ]}
              value={draft.difficulty}
              onChange={(difficulty) => change({ difficulty })}
            />
          )}
          <FilterGroup title={t('More')}>
            <SubChip
              label={t(mode === 'event' ? 'Tickets left' : 'Spots left')}
              selected={draft.spotsLeft}
              onPress={() => change({ spotsLeft: !draft.spotsLeft })}
            />
            {mode === 'class' && (
              <SubChip
                label={t('Monthly pass or class pack')}
                selected={draft.pass}
                onPress={() => change({ pass: !draft.pass })}
              />
            )}
          </FilterGroup>
        </>
      )}
    </FilterFrame>
  )
}
