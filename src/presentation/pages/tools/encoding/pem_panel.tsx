import LockOpenRounded from '@mui/icons-material/LockOpenRounded'
import LockRounded from '@mui/icons-material/LockRounded'
import { useCopy } from '@/presentation/models/use_copy'
import type { ResultFile } from '@/presentation/models/use_result_file'
import type { ToolTask } from '@/presentation/models/use_tool_task'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { SaveButton } from '@/presentation/widgets/results/save_button'
import styles from './pem_panel.module.css'

interface PemPanelProps {
  title: '公钥' | '私钥'
  pem: string
  fileName: string
  task: Pick<ToolTask<unknown>, 'say'>
  file: ResultFile
}

/** One half of a key pair, to copy or to save. */
export function PemPanel({ title, pem, fileName, task, file }: PemPanelProps) {
  const copy = useCopy(task, `${title}已复制`)
  const isPrivate = title === '私钥'
  return (
    <ToolSectionPanel
      title={title}
      icon={isPrivate ? LockRounded : LockOpenRounded}
      trailing={
        <>
          <CopyButton label={`复制${title}`} onCopy={() => copy(pem)} />
          <SaveButton label={`导出${title}`} onSave={() => file.save(`${pem}\n`, fileName, 'application/x-pem-file')} />
        </>
      }
    >
      {isPrivate && <p className={styles.warning}>私钥属于敏感信息，请勿发送给他人或粘贴到不可信网站。</p>}
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: a part that scrolls is reached by keys too */}
      <pre className={styles.pem} tabIndex={0}>
        {pem}
      </pre>
    </ToolSectionPanel>
  )
}
