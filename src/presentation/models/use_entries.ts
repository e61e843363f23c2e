import { useMemo } from 'react'
import type { PrivateValue } from '@/application/private_value'
import { useNotifier } from '@/core/change_notifier'
import { type Entries, type Entry, remove } from '@/core/entries'
import { FormatError } from '@/core/errors'
import { trim } from '@/core/text'
import { LocalToolStateStore } from '@/platform/storage/local_tool_state_store'
import { useNavigator } from '@/presentation/routing/page_stack'
import { confirm } from '@/presentation/widgets/dialogs/confirm_dialog'
import { line } from './fields'
import type { Field, Fields, Form, Values } from './form'
import { type Notice, type ToolTask, useToolTask } from './use_tool_task'

type Change<E extends Entry> = (entries: Entries<E>) => Entries<E>

interface AddOptions<E extends Entry> {
  /** Where the new entry stands. Without it at the end. */
  readonly put?: (entries: Entries<E>, entry: E) => Entries<E>
  readonly done?: string
}

/**
 * A list that the user keeps, and the ways to change it: each shows at once and says when it can't be stored.
 * `unreadable` is said when the stored list can't be read.
 */
export function useEntries<E extends Entry>(stored: PrivateValue<Entries<E>>, unreadable: string) {
  const navigator = useNavigator()
  const { value: entries } = useNotifier(stored)
  const task = useEmptyReason(useToolTask<void>(), stored, unreadable)

  const save = (change: Change<E>, done?: string) =>
    task.run(() => stored.update(change), { done, failed: '保存失败：' })

  return {
    entries,
    /** Storing takes no time that one sees: the button doesn't flicker at each tick. */
    task: { ...task, busy: false },
    save,

    /** Adds the entry that the fields describe, and empties them. */
    add<F extends Fields>(form: Form<F>, entryOf: (values: Values<F>) => E, options: AddOptions<E> = {}) {
      const { put = atTheEnd, done } = options
      try {
        const entry = entryOf(form.read())
        form.clearTyped()
        navigator.endTap()
        LocalToolStateStore.makeLasting()
        return save((all) => put(all, entry), done)
      } catch (error) {
        return task.fail(error)
      }
    },

    /** Asks first. */
    async remove(entry: E, title: string, text: string, done?: string) {
      const row = document.activeElement?.closest('li')
      const sure = await confirm(navigator, { title, text, yes: '删除', severe: true })
      if (!sure) return
      const beside = row?.nextElementSibling ?? row?.previousElementSibling
      beside?.querySelector<HTMLElement>('input, button')?.focus({ preventScroll: true })
      await save((all) => remove(all, entry), done)
    },
  }
}

/** The task of a page whose list looks empty, though nothing is lost: it says why until it has something newer to say. */
export function useEmptyReason<T extends Pick<ToolTask<void>, 'notice'>>(
  task: T,
  { failedToLoad, awaitsOwner }: Pick<PrivateValue<unknown>, 'failedToLoad' | 'awaitsOwner'>,
  unreadable: string,
): T {
  const reason = useMemo((): Notice | undefined => {
    if (failedToLoad) return { text: unreadable, kind: 'error' }
    return awaitsOwner ? { text: '之前保存的内容，只有登录当时的账号才能看到', kind: 'plain' } : undefined
  }, [failedToLoad, awaitsOwner, unreadable])
  return { ...task, notice: task.notice ?? reason }
}

function atTheEnd<E extends Entry>(entries: Entries<E>, entry: E): Entries<E> {
  return [...entries, entry]
}

/** What an entry is called. */
export function entryName(label: string, { start, limit }: { start?: string; limit?: number } = {}): Field<string> {
  const read = (shown: string) => {
    const name = trim(shown)
    if (name === '') throw new FormatError(`请输入${label}`)
    if (limit && name.length > limit) throw new FormatError(`${label}不能超过 ${limit} 个字`)
    return name
  }
  return { ...line(label, { start, limit }), read }
}
