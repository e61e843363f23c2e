import { imageFiles } from '@/platform/files/import_filters'
import { useOpenedFile } from '@/presentation/models/use_opened_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import type { AnyVideoTool } from './video_tool'

/** The picture that a tool needs beside its clip. It stays when another clip is chosen. */
export function useSecondPicture(task: Pick<ToolTask<unknown>, 'fail'>, { picture: wanted, failed }: AnyVideoTool) {
  const open = async (file: File, signal: AbortSignal) => wanted?.open(file, signal)
  const { opened: picture, ...rest } = useOpenedFile(task, { filter: imageFiles, open, failed })
  return { picture, ...rest }
}
