import FolderOpenRounded from '@mui/icons-material/FolderOpenRounded'
import SaveAltRounded from '@mui/icons-material/SaveAltRounded'
import SettingsBackupRestoreRounded from '@mui/icons-material/SettingsBackupRestoreRounded'
import { FormatError } from '@/core/errors'
import { type DecodedFileBase64, type EncodedFileBase64, requireSize } from '@/core/file_base64_tools'
import { byteSizeText } from '@/core/number_text'
import { readFile } from '@/platform/files/result_file_importer'
import { handOver } from '@/platform/workers/hand_over'
import { pictureService } from '@/platform/workers/images/picture_worker'
import { useTypedText } from '@/presentation/models/tab_memory'
import { useAfterEdit } from '@/presentation/models/text_input'
import { useOpenedPicture } from '@/presentation/models/use_opened_picture'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { TextEditorPanel } from '@/presentation/widgets/fields/text_editor_panel'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { Base64Panel } from '@/presentation/widgets/results/base64_panel'
import { FilePicture } from '@/presentation/widgets/results/file_picture'
import { PictureStage } from '@/presentation/widgets/surfaces/picture_stage'

export function ImageBase64Page({ tool }: ToolPageProps) {
  return tool.id === 'image-to-base64' ? <EncodePage tool={tool} /> : <DecodePage tool={tool} />
}

function EncodePage({ tool }: ToolPageProps) {
  const task = useToolTask<EncodedFileBase64>()
  const file = useResultFile(task)
  const { picture, opening, pick } = useOpenedPicture(task, { check: ({ size }) => requireSize(size) })
  const busy = task.busy || opening

  const choose = async () => {
    const opened = await pick()
    if (!opened) return
    task.clear()
    file.dismiss()
    await task.run(async (signal) => {
      const { name, bytes } = await readFile(opened.picked)
      return pictureService.run('encodeFile', [name, handOver(bytes)], signal)
    })
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={{ ...task, busy }}
      resultFile={file}
      primaryLabel={picture ? '更换图片' : '选择图片'}
      primaryIcon={FolderOpenRounded}
      onPrimary={choose}
    >
      {picture ? (
        <ToolSectionPanel title="图片预览" subtitle={`${picture.type} · ${byteSizeText(picture.picked.size)}`}>
          <PictureStage label="图片预览" picture={picture.raster} />
        </ToolSectionPanel>
      ) : (
        <PickPicture busy={busy} onPick={choose} hint="最大 20 MB · 本地处理" />
      )}
      {task.result && <Base64Panel encoded={task.result} task={task} file={file} />}
    </ToolPageChrome>
  )
}

function DecodePage({ tool }: ToolPageProps) {
  const text = useTypedText(tool.id)
  const task = useToolTask<DecodedFileBase64>()
  const file = useResultFile(task)
  const { result } = task

  useAfterEdit(text, task.dropResult)

  const decode = () => {
    file.dismiss()
    return task.run(
      async (signal) => {
        const { bytes } = await pictureService.run('decodeFile', [text.content], signal)
        const type = pictureTypeOf(bytes)
        if (!type) throw new FormatError('内容不是可识别的图片')
        if (type.extension !== 'svg') await requireWhole(bytes)
        return { bytes, ...type }
      },
      { done: '图片已还原', onError: 'clear' },
    )
  }

  const clear = () => {
    file.dismiss()
    text.value = ''
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel={result ? '保存图片' : '校验并还原'}
      primaryIcon={result ? SaveAltRounded : SettingsBackupRestoreRounded}
      onPrimary={result ? () => file.save(result.bytes, `tessel-decoded.${result.extension}`, result.mimeType) : decode}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <TextEditorPanel
        title="Base64 内容"
        hint="粘贴纯 Base64 或 data:image/…;base64,… 内容"
        input={text}
        minLines={7}
        maxLines={12}
        monospace
      />
      {result && (
        <ToolSectionPanel
          title="图片预览"
          subtitle={`${result.extension.toUpperCase()} · ${byteSizeText(result.bytes.length)}`}
          data-result
        >
          <FilePicture file={result} label="还原的图片" />
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}

/** Half a text still begins like a picture. */
async function requireWhole(bytes: Uint8Array<ArrayBuffer>): Promise<void> {
  try {
    const picture = await createImageBitmap(new Blob([bytes]))
    picture.close()
  } catch {
    throw new FormatError('图片内容不完整，请检查 Base64 是否复制完整')
  }
}

/** By the first bytes, whatever the text's header says. */
function pictureTypeOf(bytes: Uint8Array) {
  const head = String.fromCharCode(...bytes.subarray(0, 1000))
  const [extension] =
    (
      [
        ['png', /^\x89PNG\r\n/],
        ['jpg', /^\xff\xd8\xff/],
        ['gif', /^GIF8/],
        ['webp', /^RIFF.{4}WEBP/s],
        ['bmp', /^BM/],
        ['svg', /^\s*(?:<\?xml|<!--|<!DOCTYPE svg|<svg)[\s\S]*/i],
      ] as const
    ).find(([, start]) => start.test(head)) ?? []
  if (!extension || (extension === 'svg' && !/<svg[\s>]/i.test(head))) return undefined
  const mimeType = { jpg: 'image/jpeg', svg: 'image/svg+xml' }[extension as string] ?? `image/${extension}`
  return { extension, mimeType }
}
