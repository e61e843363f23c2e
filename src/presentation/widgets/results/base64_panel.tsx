import DownloadRounded from '@mui/icons-material/DownloadRounded'
import LinkRounded from '@mui/icons-material/LinkRounded'
import { dataUri, type EncodedFileBase64 } from '@/core/file_base64_tools'
import { useCopy } from '@/presentation/models/use_copy'
import type { ResultFile } from '@/presentation/models/use_result_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { Button } from '@/presentation/widgets/basics/button'
import styles from './base64_panel.module.css'
import { ToolResultPanel } from './tool_result_panel'

interface Base64PanelProps {
  encoded: EncodedFileBase64
  task: Pick<ToolTask<unknown>, 'say'>
  file: ResultFile
}

/** A file as Base64, to be copied plain or as a data URI, or saved. */
export function Base64Panel({ encoded, task, file }: Base64PanelProps) {
  const copyBase64 = useCopy(task, 'Base64 已复制')
  const copyDataUri = useCopy(task, 'Data URI 已复制')
  return (
    <ToolResultPanel
      title="Base64"
      value={encoded.base64}
      onCopy={copyBase64}
      copyLabel="复制 Base64"
      monospace
      footer={
        <div className={styles.actions}>
          <Button variant="soft" startIcon={<LinkRounded />} onClick={() => copyDataUri(dataUri(encoded))}>
            复制 Data URI
          </Button>
          <Button
            variant="soft"
            startIcon={<DownloadRounded />}
            onClick={() => file.save(encoded.base64, `${encoded.name}.base64.txt`, 'text/plain;charset=utf-8')}
          >
            导出 Base64 文本
          </Button>
        </div>
      }
    />
  )
}
