import { useEffect, useEffectEvent, useState } from 'react'
import { FormatError, failureSentence } from '@/core/errors'
import { ports } from '@/core/ports'
import { type LiveMediaItem, mostLiveItems } from '@/domain/services/personal/live_photo/live_photo_models'
import type { ResultFileImportFilter } from '@/platform/files/import_filters'
import { pickFiles } from '@/platform/files/result_file_importer'
import { liveMediaKind, readLiveMedia } from './read_live_media'

export interface AlbumItem extends LiveMediaItem {
  readonly state: 'reading' | 'ready' | 'unreadable'
}

const picturesAndClips: ResultFileImportFilter = {
  label: '图片或视频',
  extensions: [],
  mimeTypes: ['image/*', 'video/*'],
}

/** The system's chooser. Call it in the tap: browsers open it only then. */
export function chooseLiveMedia(): Promise<File[]> {
  return pickFiles(picturesAndClips, { mayBeEmpty: true })
}

let newestId = 0

/** What the user has chosen for this page, newest first, and which of it is ticked, in the order of the live photo. */
export function useLiveAlbum(held: readonly LiveMediaItem[], firstChoice: Promise<File[]>) {
  const [items, setItems] = useState<readonly AlbumItem[]>(() => held.map((item) => ({ ...item, state: 'ready' })))
  const [ticked, setTicked] = useState<readonly string[]>(() => held.map(({ id }) => id))
  const [choice, setChoice] = useState<Promise<File[]> | undefined>(firstChoice)

  const add = useEffectEvent(async (choice: Promise<File[]>, signal: AbortSignal) => {
    const files = await choice.catch((error) => {
      ports.showNotice(failureSentence(error, '相册打开失败：'), { kind: 'error' })
      return []
    })
    if (signal.aborted) return
    const added = files
      .sort((one, other) => other.lastModified - one.lastModified)
      .map((file): AlbumItem => {
        const { name } = file
        return { id: `live_${++newestId}`, kind: liveMediaKind(file), name, file, state: 'reading' }
      })
    const free = mostLiveItems - ticked.length
    if (added.length > free) sayFull()
    setItems((before) => [...added, ...before])
    setTicked((before) => [...before, ...added.slice(0, free).map(({ id }) => id)])
    setChoice(undefined)
    for (const item of added) await read(item, signal)
  })

  const read = async (item: AlbumItem, signal: AbortSignal) => {
    let reason: unknown
    const facts = await readLiveMedia(item.file, signal).catch((error) => {
      reason = error
    })
    if (signal.aborted) return
    const done: AlbumItem = { ...item, ...facts, state: facts ? 'ready' : 'unreadable' }
    setItems((before) => before.map((other) => (other.id === item.id ? done : other)))
    if (facts) return
    setTicked((before) => before.filter((id) => id !== item.id))
    // Of a picture one can say what would help.
    sayUnreadable(item.kind === 'image' && reason instanceof FormatError ? reason.message : undefined)
  }

  // The sheet reads as long as it is there.
  const [sheet] = useState(() => new AbortController())
  useEffect(() => () => sheet.abort(), [sheet])
  useEffect(() => {
    if (choice) add(choice, sheet.signal)
  }, [choice, sheet])

  return {
    items,
    ticked: ticked.flatMap((id) => items.find((item) => item.id === id) ?? []),
    choosing: choice !== undefined,
    chooseAgain: () => setChoice(chooseLiveMedia()),

    toggle({ id, state }: AlbumItem): void {
      if (ticked.includes(id)) setTicked(ticked.filter((other) => other !== id))
      else if (state === 'unreadable') sayUnreadable()
      else if (ticked.length >= mostLiveItems) sayFull()
      else setTicked([...ticked, id])
    },
  }
}

function sayFull(): void {
  ports.showNotice(`最多选择${mostLiveItems}个素材`, { kind: 'info' })
}

function sayUnreadable(reason = '这条素材读不出来，换一个试试'): void {
  ports.showNotice(reason, { kind: 'error' })
}
