import DeleteOutlineRounded from '@mui/icons-material/DeleteOutlineRounded'
import RedoRounded from '@mui/icons-material/RedoRounded'
import SaveAltRounded from '@mui/icons-material/SaveAltRounded'
import UndoRounded from '@mui/icons-material/UndoRounded'
import { useRef } from 'react'
import { FormatError } from '@/core/errors'
import { canvasOf } from '@/platform/images/canvas'
import { drawStrokes, type Stroke } from '@/platform/images/strokes'
import { writePicture } from '@/platform/images/write_picture'
import { useKept, withDraft } from '@/presentation/models/draft'
import { choice, color, onlyIf, slider } from '@/presentation/models/fields'
import { useForm } from '@/presentation/models/form'
import { useHeldPage } from '@/presentation/models/use_held_page'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { useUndo } from '@/presentation/models/use_undo'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import { Button } from '@/presentation/widgets/basics/button'
import { confirm, confirmLeaving } from '@/presentation/widgets/dialogs/confirm_dialog'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import styles from './drawing_board_page.module.css'
import { StrokeCanvas } from './stroke_canvas'

const board = { width: 360, height: 440 }

const fields = {
  tool: choice('工具', { pen: '画笔', eraser: '橡皮' }),
  width: slider('粗细', 6, { min: 1, max: 60 }),
  colour: onlyIf('tool', 'pen', color('颜色', '#1F2937')),
  ground: choice('底色', { white: '白色', none: '透明' }),
}

const drawing = { name: 'drawing', until: 'cleared', isLarge: true } as const

export const DrawingBoardPage = withDraft<Stroke>(drawing, ({ tool, draft }) => {
  const navigator = useNavigator()
  const task = useToolTask<Awaited<ReturnType<typeof writePicture>>>()
  const file = useResultFile(task)
  const form = useForm(fields)
  const strokes = useUndo(draft.found)
  const saved = useRef<readonly Stroke[]>(undefined)
  const { shown } = form
  const brush = {
    colour: /^#[\da-f]{6}$/i.test(shown.colour) ? shown.colour : '#1F2937',
    width: shown.width,
    erases: shown.tool === 'eraser',
  }

  useKept(draft, () => strokes.done, strokes.done)
  useHeldPage(strokes.canUndo, async () => {
    const isKept = !strokes.canUndo || strokes.done === saved.current
    const leaves =
      isKept || (await confirmLeaving(navigator, '离开并丢掉这幅画？', '还没有保存成图片，离开后不能恢复。'))
    if (leaves) draft.clear()
    return leaves
  })

  const clear = async () => {
    if (await confirm(navigator, { title: '清空画板', text: '画好的内容会全部清除。', yes: '清空' })) strokes.clear()
  }

  const save = async () => {
    const made = await task.run(() => {
      if (strokes.done.length === 0) throw new FormatError('画板还是空的')
      const drawn = canvasOf(2 * board.width, 2 * board.height)
      drawn.context.scale(2, 2)
      drawStrokes(drawn.context, strokes.done)
      const { canvas, context } = canvasOf(drawn.canvas.width, drawn.canvas.height)
      if (shown.ground === 'white') {
        context.fillStyle = '#fff'
        context.fillRect(0, 0, canvas.width, canvas.height)
      }
      context.drawImage(drawn.canvas, 0, 0)
      return writePicture(canvas, 'image/png')
    })
    if (made && (await file.save(made.bytes, 'drawing.png', made.mimeType))) saved.current = strokes.done
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel="保存图片"
      primaryIcon={SaveAltRounded}
      onPrimary={save}
    >
      <div className={styles.board} data-ground={shown.ground}>
        <StrokeCanvas {...board} label="画板" strokes={strokes.done} brush={brush} onStroke={strokes.add} />
      </div>
      <div className={styles.actions}>
        <Button variant="soft" startIcon={<UndoRounded />} disabled={!strokes.canUndo} onClick={() => strokes.undo()}>
          撤销
        </Button>
        <Button variant="soft" startIcon={<RedoRounded />} disabled={!strokes.canRedo} onClick={strokes.redo}>
          重做
        </Button>
        <Button variant="soft" startIcon={<DeleteOutlineRounded />} disabled={!strokes.canUndo} onClick={clear}>
          清空
        </Button>
      </div>
      <ToolSectionPanel title="工具">
        <ToolFields form={form} panelTitle="工具" />
      </ToolSectionPanel>
    </ToolPageChrome>
  )
})
