import { useState } from 'react'
import { FormatError, failureSentence } from '@/core/errors'
import { byteSizeText } from '@/core/number_text'
import { mayAccept, type ResultFileImportFilter } from '@/platform/files/import_filters'
import { emptyFile, pickFile, pickFiles } from '@/platform/files/result_file_importer'
import { usePageSignal } from './use_page_signal'
import type { ToolTask } from './use_tool_task'

export type ListedFile<Facts = unknown> = Facts & {
  /** Its own, also when the same file was chosen twice. */
  readonly id: number
  readonly file: File
}

export interface FileRules<Facts> {
  readonly filter: ResultFileImportFilter
  /** Reads what the page needs to know of a file, or fails with what the user reads about it. */
  readonly open: (file: File, signal: AbortSignal) => Promise<Facts>
  /** How many there can be, and what is said when more are chosen. A new one takes the place of the only one. */
  readonly most?: readonly [count: number, otherwise?: string]
  /** For files that are sent: only of the filter's kinds, up to this size and none twice. Those left out are counted. */
  readonly sent?: { readonly largestBytes: number }
}

/** Why a file is left out, in the order in which it is said. */
const reasons = ['unsupported', 'tooLarge', 'unreadable', 'listed', 'tooMany'] as const

interface LeftOut {
  readonly file: File
  readonly why: (typeof reasons)[number]
  readonly error?: unknown
}

let newestId = 0

/**
 * The files that a page puts together or sends, in order. New ones go to the end. One that can't be taken is left out, and
 * the notice says why. Reading ends with the page.
 */
export function useOpenedFiles<Facts>(
  task: Pick<ToolTask<unknown>, 'say' | 'fail'>,
  rules: FileRules<Facts>,
  /** Drops what was made of the files before. */
  onChange: () => void,
) {
  const { filter, open, most: [most] = [Number.POSITIVE_INFINITY] } = rules
  const [files, setFiles] = useState<readonly ListedFile<Facts>[]>([])
  const [opening, setOpening] = useState(false)
  const pageSignal = usePageSignal()

  const change = (changed: readonly ListedFile<Facts>[]) => {
    setFiles(changed)
    onChange()
  }

  const choose = async (): Promise<File[]> => {
    // An empty one is left out like others that can't be read: the rest of the choice counts.
    const mayBeEmpty = true
    if (most > 1) return pickFiles(filter, { mayBeEmpty })
    const file = await pickFile({ filter, mayBeEmpty })
    return file ? [file] : []
  }

  /** Gives those that have joined; none when the notice has to tell of others that didn't. */
  const add = async (): Promise<readonly ListedFile<Facts>[]> => {
    const signal = pageSignal()
    const chosen = await choose().catch((error) => {
      task.fail(error, '读取文件失败：')
      return []
    })
    if (chosen.length === 0 || signal.aborted) return []

    setOpening(true)
    const kept = most > 1 ? files : []
    const listed = [...kept]
    const leftOut: LeftOut[] = []
    for (const file of chosen) {
      const why = whyNot(file, listed, rules)
      if (why) {
        leftOut.push({ file, why })
        continue
      }
      try {
        if (file.size === 0) throw new FormatError(emptyFile)
        listed.push({ file, ...(await open(file, signal)), id: ++newestId })
      } catch (error) {
        leftOut.push({ file, why: 'unreadable', error })
      }
      if (signal.aborted) return []
    }
    setOpening(false)
    if (listed.length > kept.length) change(listed)
    if (leftOut.length === 0) return listed.slice(kept.length)
    task.say(rules.sent ? counted(leftOut, rules) : named(leftOut, rules, chosen.length), 'error')
    return []
  }

  return { files, opening, add, change }
}

function whyNot(
  file: File,
  listed: readonly { readonly file: File }[],
  { filter, most, sent }: FileRules<unknown>,
): LeftOut['why'] | undefined {
  if (sent && !mayAccept(filter, file.name)) return 'unsupported'
  if (sent && file.size > sent.largestBytes) return 'tooLarge'
  if (sent && listed.some((known) => known.file.name === file.name && known.file.size === file.size)) return 'listed'
  return most && listed.length >= most[0] ? 'tooMany' : undefined
}

/** "已跳过：1 个文件格式不支持，2 个文件已在列表中" */
function counted(leftOut: readonly LeftOut[], { most, sent }: FileRules<unknown>): string {
  const texts = {
    unsupported: '格式不支持',
    tooLarge: `超过 ${byteSizeText(sent?.largestBytes ?? 0)} 限制`,
    unreadable: '已损坏，或内容与扩展名不符',
    listed: '已在列表中',
    tooMany: `超出 ${most?.[0]} 个的上限`,
  }
  const parts = reasons.flatMap((reason) => {
    const count = leftOut.filter(({ why }) => why === reason).length
    return count > 0 ? `${count} 个文件${texts[reason]}` : []
  })
  return `已跳过：${parts.join('，')}`
}

/** Each that can't be read with its reason, behind what is said when there are too many. */
function named(leftOut: readonly LeftOut[], { most }: FileRules<unknown>, chosen: number): string {
  const tooMany = leftOut.some(({ why }) => why === 'tooMany') ? [most?.[1]] : []
  const unreadable = leftOut.filter(({ why }) => why === 'unreadable')
  const sentences = unreadable.map(({ file, error }) => (chosen > 1 ? `${file.name}：` : '') + failureSentence(error))
  return [...tooMany, ...sentences].join('；')
}
