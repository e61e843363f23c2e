import { useState } from 'react'
import { ToolField } from './tool_field'

interface TimeFieldProps {
  label: string
  type: 'date' | 'datetime-local'
  /** Written as the value is: "2026-12-30" or "2026-12-30T08:30". */
  min?: string
  max?: string
  optional?: boolean
  value: string
  onChange: (value: string) => void
}

/** A date or time by the browser's own picker. What is typed outside the bounds is brought back into them. */
export function TimeField({ label, type, min, max, optional = false, value, onChange }: TimeFieldProps) {
  // On the way to "2026" a year reads "0002": the page hears of a date when it is one, or when the field is left.
  const [typed, setTyped] = useState<string>()
  const isWithin = (text: string) => (!min || text >= min) && (!max || text <= max)

  const take = (text: string) => {
    const isDate = (text || optional) && isWithin(text)
    setTyped(isDate ? undefined : text)
    if (isDate) onChange(text)
  }

  const leave = () => {
    setTyped(undefined)
    if (!typed || isWithin(typed)) return
    onChange(min && typed < min ? min : (max ?? typed))
  }

  return <ToolField label={label} {...{ type, min, max }} value={typed ?? value} onChange={take} onBlur={leave} />
}
