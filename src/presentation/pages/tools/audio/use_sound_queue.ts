import { FormatError } from '@/core/errors'
import { audioFiles, extensionOf, mayAccept } from '@/platform/files/import_filters'
import { useOpenedFiles } from '@/presentation/models/use_opened_files'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { openSound, type PickedSound } from './use_sound'

const most = 20

/** Sounds in an order. */
export function useSoundQueue(task: Pick<ToolTask<unknown>, 'say' | 'fail'>, onChange: () => void) {
  const rules = { filter: audioFiles, open, most: [most, `最多拼接 ${most} 个文件`] } as const
  const { files: queue, add, ...rest } = useOpenedFiles(task, rules, onChange)

  const addSounds = async () => {
    const added = await add()
    const [first] = added
    if (first) task.say(`已加入 ${added.length === 1 ? first.file.name : `${added.length} 个文件`}`)
  }
  return { queue, add: addSounds, ...rest }
}

async function open(file: File, signal: AbortSignal): Promise<PickedSound> {
  if (!mayAccept(audioFiles, file.name)) throw new FormatError(`当前不支持 ${extensionOf(file.name)} 音频`)
  return openSound(file, signal)
}
