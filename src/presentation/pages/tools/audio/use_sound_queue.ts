import { useState } from 'react'
import { FormatError, failureSentence } from '@/core/errors'
import { audioFiles, extensionOf, mayAccept } from '@/platform/files/import_filters'
import { pickFiles } from '@/platform/files/result_file_importer'
import { useIsShown } from '@/presentation/models/use_is_shown'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { openSound, type PickedSound } from './use_sound'

export interface QueuedSound extends PickedSound {
  readonly id: number
}

const most = 20
let newestId = 0

/** Sounds in an order. The same may stand in it twice. What can't be read is left out with a word, and the others stay. */
export function useSoundQueue(task: Pick<ToolTask<unknown>, 'say' | 'fail'>, onChange: () => void) {
  const [queue, setQueue] = useState<readonly QueuedSound[]>([])
  const [opening, setOpening] = useState(false)
  const isShown = useIsShown()

  const change = (changed: readonly QueuedSound[]) => {
    setQueue(changed)
    onChange()
  }

  const add = async () => {
    const files = await pickFiles(audioFiles).catch((error) => {
      task.fail(error)
      return []
    })
    if (files.length === 0) return

    setOpening(true)
    const room = most - queue.length
    const added: QueuedSound[] = []
    const refused = files.length > room ? [`最多拼接 ${most} 个文件`] : []
    for (const file of files.slice(0, room)) {
      try {
        if (!mayAccept(audioFiles, file.name)) throw new FormatError(`当前不支持 ${extensionOf(file.name)} 音频`)
        added.push({ ...(await openSound(file)), id: ++newestId })
      } catch (error) {
        const which = files.length > 1 ? `${file.name}：` : ''
        refused.push(which + failureSentence(error))
      }
    }
    if (!isShown()) return
    setOpening(false)
    if (added.length > 0) change([...queue, ...added])
    if (refused.length > 0) task.say(refused.join('；'), 'error')
    else task.say(`已加入 ${added.length === 1 ? added[0]?.file.name : `${added.length} 个文件`}`)
  }

  return { queue, opening, add, change }
}
