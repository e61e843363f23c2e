import DownloadRounded from '@mui/icons-material/DownloadRounded'
import SettingsBackupRestoreRounded from '@mui/icons-material/SettingsBackupRestoreRounded'
import UploadFileRounded from '@mui/icons-material/UploadFileRounded'
import { failureText } from '@/core/errors'
import * as FileBase64Tools from '@/core/file_base64_tools'
import { byteSizeText } from '@/core/number_text'
import * as ResultFileImporter from '@/platform/files/result_file_importer'
import { encodingService } from '@/platform/workers/encoding/encoding_worker'
import { handOver } from '@/platform/workers/hand_over'
import { useKeptState, useTypedText } from '@/presentation/models/tab_memory'
import { useAfterEdit } from '@/presentation/models/text_input'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolTextArea } from '@/presentation/widgets/fields/tool_text_area'
import { FileRow } from '@/presentation/widgets/panels/file_row'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { Base64Panel } from '@/presentation/widgets/results/base64_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'

const modes = { encode: '文件转 Base64', decode: 'Base64 转文件' }

interface Result {
  readonly encoded?: FileBase64Tools.EncodedFileBase64
  readonly decoded?: FileBase64Tools.DecodedFileBase64
}

export function FileBase64ConverterPage({ tool }: ToolPageProps) {
  const [mode, setMode] = useKeptState<keyof typeof modes>('mode', 'encode')
  const text = useTypedText(tool.id)
  const task = useToolTask<Result>()
  const file = useResultFile(task)
  useAfterEdit(text, task.dropResult)
  const { encoded, decoded } = task.result ?? {}
  const decodedName = `tessel-decoded.${decoded?.extension}`

  const pickAndEncode = async () => {
    try {
      const picked = await ResultFileImporter.pickFile()
      if (!picked) return
      FileBase64Tools.requireSize(picked.size)
      const encode = async (signal: AbortSignal) => {
        const { name, bytes } = await ResultFileImporter.readFile(picked)
        return { encoded: await encodingService.run('encodeFile', [name, handOver(bytes)], signal) }
      }
      await task.run(encode, { done: `${picked.name} 已在本地转换`, failed: '读取失败：' })
    } catch (error) {
      task.say(`读取失败：${failureText(error)}`, 'error')
    }
  }

  const decode = () =>
    task.run(async (signal) => ({ decoded: await encodingService.run('decodeFile', [text.content], signal) }), {
      done: ({ decoded }) => `内容有效，可以导出 ${decoded?.extension.toUpperCase()} 文件`,
      onError: 'clear',
    })

  const switchMode = (chosen: typeof mode) => {
    setMode(chosen)
    task.clear()
  }

  const clear = () => {
    text.value = ''
    task.clear()
  }

  const action =
    mode === 'encode'
      ? { primaryLabel: '选择文件', primaryIcon: UploadFileRounded, onPrimary: pickAndEncode }
      : { primaryLabel: '校验并还原', primaryIcon: SettingsBackupRestoreRounded, onPrimary: decode }

  return (
    <ToolPageChrome tool={tool} task={task} resultFile={file} {...action} secondaryLabel="清空" onSecondary={clear}>
      <SegmentedChoice label="转换方向" options={modes} value={mode} onChange={switchMode} />
      {mode === 'encode' ? (
        <>
          <ToolSectionPanel title="本地文件" subtitle="最大 20 MB，文件只在当前设备中读取和转换">
            {encoded ? (
              <FileRow name={encoded.name} facts={[encoded.mimeType, byteSizeText(encoded.size)]} />
            ) : (
              <EmptyResult text="点击下方按钮选择任意文件" />
            )}
          </ToolSectionPanel>
          {encoded && <Base64Panel encoded={encoded} task={task} file={file} />}
        </>
      ) : (
        <>
          <ToolSectionPanel title="Base64 内容" subtitle="支持纯 Base64 或 data:...;base64,... 格式">
            <ToolTextArea
              input={text}
              label="Base64 内容"
              hint="粘贴 Base64 内容"
              minLines={7}
              maxLines={12}
              monospace
            />
          </ToolSectionPanel>
          <ToolSectionPanel title="还原结果" data-result>
            {decoded ? (
              <>
                <FileRow name={decodedName} facts={[decoded.mimeType, byteSizeText(decoded.bytes.length)]} />
                <Button
                  variant="soft"
                  startIcon={<DownloadRounded />}
                  onClick={() => file.save(decoded.bytes, decodedName, decoded.mimeType)}
                >
                  导出
                </Button>
              </>
            ) : (
              <EmptyResult text="校验后显示文件信息" />
            )}
          </ToolSectionPanel>
        </>
      )}
    </ToolPageChrome>
  )
}
