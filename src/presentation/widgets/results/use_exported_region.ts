import { useRef } from 'react'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { exportWidgetImage } from './export_widget_image'

interface ExportedRegion {
  /** What stands before the place where the picture was saved. */
  readonly done: string
  readonly pixelRatio?: number
}

/** A part of the page that the user saves as a picture: give `region` to its element. */
export function useExportedRegion(task: Pick<ToolTask<unknown>, 'say' | 'fail'>, { done, pixelRatio }: ExportedRegion) {
  const region = useRef<HTMLDivElement>(null)

  /** The file gets the name and the time. */
  const exportAs = async (name: string) => {
    try {
      const place = await exportWidgetImage(region.current, `${name}-${Date.now()}.png`, { pixelRatio })
      task.say(`${done} ${place}`)
    } catch (error) {
      task.fail(error, '导出失败：')
    }
  }

  return { region, exportAs }
}
