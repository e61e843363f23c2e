import { decodeEntries, type Entries, isId } from '@/core/entries'
import type { PlainObject } from '@/core/plain_object'

/** As it is stored, its members in this order. */
export interface TodoEntry {
  readonly id: number
  readonly title: string
  readonly category: string
  readonly completed: boolean
}

export type Todos = Entries<TodoEntry>

/** Throws when any to-do is not of this form. */
export const decode = (text: string): Todos => decodeEntries(text, todoOf)

function todoOf({ id, title, category, completed }: PlainObject): TodoEntry {
  const isDone = completed ?? false
  const isTodo = isId(id) && typeof title === 'string' && typeof category === 'string' && typeof isDone === 'boolean'
  if (!isTodo) throw new Error('not a to-do')
  return { id, title, category, completed: isDone }
}

export function summary(todos: Todos): string {
  return todos.map(({ title, category, completed }) => `${completed ? '✓' : '○'} [${category}] ${title}`).join('\n')
}
