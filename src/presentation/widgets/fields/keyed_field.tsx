import { type ComponentProps, useRef } from 'react'
import styles from './keyed_field.module.css'
import { ToolField } from './tool_field'

interface KeyedFieldProps extends ComponentProps<typeof ToolField> {
  /** What each key writes. */
  keys: readonly string[]
}

/** A line of text with keys for what phone keyboards hide or don't have. A key writes where the caret is. */
export function KeyedField({ keys, ...field }: KeyedFieldProps) {
  const element = useRef<HTMLDivElement>(null)
  const { value, onChange } = field

  const write = (key: string) => {
    const input = element.current?.querySelector('input')
    // What the keys lack comes from the phone's keyboard.
    input?.focus()
    const from = input?.selectionStart ?? value.length
    onChange(value.slice(0, from) + key + value.slice(input?.selectionEnd ?? from))
    requestAnimationFrame(() => input?.setSelectionRange(from + key.length, from + key.length))
  }

  return (
    <div ref={element} className={styles.field}>
      {/* A sum is mended, not replaced. */}
      <ToolField {...field} onFocus={undefined} />
      <div className={styles.keys}>
        {keys.map((key) => (
          <button
            key={key}
            type="button"
            // The field keeps the focus, and with it the caret and the keyboard.
            onPointerDown={(event) => event.preventDefault()}
            onClick={() => write(key)}
          >
            {key.length > 1 ? key.replace('(', '') : key}
          </button>
        ))}
      </div>
    </div>
  )
}
