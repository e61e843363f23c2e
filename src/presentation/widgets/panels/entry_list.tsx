import type { ReactNode } from 'react'
import type { Entries, Entry } from '@/core/entries'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { GrowingList } from '@/presentation/widgets/results/growing_list'

interface EntryListProps<E extends Entry> {
  entries: Entries<E>
  /** What the entries were chosen by, such as a category: another choice begins at the top. */
  filter?: string
  /** What to say when there are none. */
  empty: string
  /** Draws an `EntryCard`. */
  children: (entry: E) => ReactNode
}

/** What a user keeps, a card each. Hundreds of them don't slow the page down. */
export function EntryList<E extends Entry>({ entries, filter = '', empty, children }: EntryListProps<E>) {
  if (entries.length === 0) return <EmptyResult text={empty} />
  return (
    <GrowingList items={entries} idOf={({ id }) => id} subject={filter} step={40}>
      {children}
    </GrowingList>
  )
}
