import { Accessibility, defaultPreset, KeyboardSensor, PointerActivationConstraints, PointerSensor } from '@dnd-kit/dom'
import { DragDropProvider, type DragEndEvent, type DragOverEvent, type DragStartEvent } from '@dnd-kit/react'
import { isSortable, useSortable } from '@dnd-kit/react/sortable'
import CloseRounded from '@mui/icons-material/CloseRounded'
import DragIndicatorRounded from '@mui/icons-material/DragIndicatorRounded'
import type { ReactNode } from 'react'
import { Icon } from '@/presentation/widgets/basics/icon'
import styles from './sortable_list.module.css'

interface SortableListProps<Item> {
  /** Each with an id of its own, also when the same file was chosen twice. */
  items: readonly Item[]
  /** Named for screen readers. */
  nameOf: (item: Item) => string
  onChange: (items: readonly Item[]) => void
  disabled?: boolean
  children: (item: Item, index: number) => ReactNode
}

// A finger moves the row at once; without this it would have to press first.
const sensors = [
  PointerSensor.configure({ activationConstraints: [new PointerActivationConstraints.Distance({ value: 4 })] }),
  KeyboardSensor,
]

const placeOf = (index: number) => `第 ${index + 1} 位`

/** What screen readers say; the package speaks English. */
const spoken = Accessibility.configure({
  screenReaderInstructions: { draggable: '按空格键拿起，用上下方向键移动，再按空格键放下，按 Esc 键取消' },
  announcements: {
    dragstart: ({ operation: { source } }: DragStartEvent) =>
      isSortable(source) ? `已拿起${placeOf(source.index)}` : undefined,
    dragover: ({ operation: { target } }: DragOverEvent) =>
      isSortable(target) ? `移到${placeOf(target.index)}` : undefined,
    dragend: ({ operation: { source }, canceled }: DragEndEvent) =>
      canceled ? '已取消移动' : isSortable(source) ? `已放到${placeOf(source.index)}` : undefined,
  },
})
const plugins = defaultPreset.plugins.map((plugin) => (plugin === Accessibility ? spoken : plugin))

/** Rows that are put in order by their handles, by touch, mouse or keyboard, and taken out one by one. */
export function SortableList<Item extends { readonly id: string | number }>(props: SortableListProps<Item>) {
  const { items, nameOf, onChange, disabled = false, children } = props

  const move = (from: number, to: number) => {
    const moved = items.toSpliced(from, 1)
    onChange(moved.toSpliced(to, 0, ...items.slice(from, from + 1)))
  }

  return (
    <DragDropProvider
      sensors={sensors}
      plugins={plugins}
      onDragEnd={({ operation: { source }, canceled }) => {
        if (!canceled && isSortable(source) && source.initialIndex !== source.index) {
          move(source.initialIndex, source.index)
        }
      }}
    >
      <ol className={styles.list}>
        {items.map((item, index) => (
          <Row
            key={item.id}
            id={item.id}
            index={index}
            name={nameOf(item)}
            disabled={disabled}
            movable={items.length > 1}
            onRemove={() => onChange(items.filter((other) => other !== item))}
          >
            {children(item, index)}
          </Row>
        ))}
      </ol>
    </DragDropProvider>
  )
}

interface RowProps {
  id: string | number
  index: number
  name: string
  disabled: boolean
  movable: boolean
  onRemove: () => void
  children: ReactNode
}

function Row({ id, index, name, disabled, movable, onRemove, children }: RowProps) {
  const { ref, handleRef, isDragging } = useSortable({ id, index, disabled })
  return (
    <li ref={ref} className={styles.row} data-dragging={isDragging}>
      {/* Hidden, not left out: without a handle the whole row would become a button, and stay one. */}
      <button
        ref={handleRef}
        type="button"
        className={styles.handle}
        aria-label={`移动 ${name}`}
        aria-roledescription="可拖动"
        disabled={disabled}
        hidden={!movable}
      >
        <Icon icon={DragIndicatorRounded} size={22} />
      </button>
      <div className={styles.content}>{children}</div>
      <button
        type="button"
        className={styles.remove}
        aria-label={`移除 ${name}`}
        title="移除"
        disabled={disabled}
        onClick={({ currentTarget }) => {
          const row = currentTarget.closest('li')
          const beside = row?.nextElementSibling ?? row?.previousElementSibling
          beside?.querySelector<HTMLElement>(`.${styles.remove}`)?.focus({ preventScroll: true })
          onRemove()
        }}
      >
        <Icon icon={CloseRounded} size={20} />
      </button>
    </li>
  )
}
