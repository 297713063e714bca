import { useState } from 'react'

/** Which team a pitch is for, and who of it pays a part back. */
export function useTeamPlan(isSettled: boolean, settled?: string) {
  const [chosen, setChosen] = useState<string>()
  const [wantsSplit, setSplit] = useState(false)
  const [selected, setSelected] = useState<string[]>([])
  const teamId = isSettled ? settled : chosen
  const split = teamId !== undefined && wantsSplit
  return {
    teamId,
    choose: (id?: string) => {
      setChosen(id)
      setSelected([])
      if (!id) setSplit(false)
    },
    split,
    setSplit,
    selected,
    setSelected,
    /** Undefined while nobody is asked. */
    memberIds: split && selected.length > 0 ? selected : undefined,
  }
}
