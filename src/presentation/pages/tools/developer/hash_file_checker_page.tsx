import ChecklistRounded from '@mui/icons-material/ChecklistRounded'
import ErrorRounded from '@mui/icons-material/ErrorRounded'
import FileOpenRounded from '@mui/icons-material/FileOpenRounded'
import InsertDriveFileRounded from '@mui/icons-material/InsertDriveFileRounded'
import SecurityRounded from '@mui/icons-material/SecurityRounded'
import UploadFileRounded from '@mui/icons-material/UploadFileRounded'
import VerifiedRounded from '@mui/icons-material/VerifiedRounded'
import { useState } from 'react'
import { failureText } from '@/core/errors'
import { trim } from '@/core/text'
import { compareDigest, type DigestName } from '@/domain/services/developer/file_digest_tools'
import * as ResultFileImporter from '@/platform/files/result_file_importer'
import { developerService } from '@/platform/workers/developer/developer_worker'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useLongWork } from '@/presentation/models/use_long_work'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { FileRow } from '@/presentation/widgets/panels/file_row'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import styles from './hash_file_checker_page.module.css'

const algorithms = { MD5: 'MD5', 'SHA-1': 'SHA-1', 'SHA-256': 'SHA-256' }

interface FileDigest {
  readonly algorithm: DigestName
  readonly digest: string
}

export function HashFileCheckerPage({ tool }: ToolPageProps) {
  const [algorithm, setAlgorithm] = useKeptState<DigestName>('algorithm', 'SHA-256')
  const [file, setFile] = useState<File>()
  const [expected, setExpected] = useKeptState('expected', '')
  const task = useToolTask<FileDigest>()
  const copy = useCopy(task, '摘要已复制')
  const { result, busy } = task
  useLongWork(task, undefined, '计算')

  const hash = async (picked: File, algorithm: DigestName) => {
    const made = await task.run(
      async (signal, report) => ({
        algorithm,
        digest: await developerService.run('digestFile', [picked, algorithm, report], signal),
      }),
      { done: '摘要计算完成', failed: '计算失败：' },
    )
    if (made) setFile(picked)
  }

  const chooseAlgorithm = (chosen: DigestName) => {
    setAlgorithm(chosen)
    if (file) hash(file, chosen)
  }

  const pickAndHash = async () => {
    task.clear()
    try {
      const picked = await ResultFileImporter.pickFile({ mayBeEmpty: true })
      if (picked) await hash(picked, algorithm)
    } catch (error) {
      task.say(`计算失败：${failureText(error)}`, 'error')
    }
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? '计算中' : '选择文件并计算'}
      primaryIcon={FileOpenRounded}
      onPrimary={pickAndHash}
      secondaryLabel="复制摘要"
      onSecondary={result && (() => copy(result.digest))}
    >
      <ToolSectionPanel title="摘要算法" icon={SecurityRounded}>
        <SegmentedChoice
          label="摘要算法"
          options={algorithms}
          value={algorithm}
          onChange={chooseAlgorithm}
          disabled={busy}
        />
      </ToolSectionPanel>
      <ToolSectionPanel title="本地文件" icon={InsertDriveFileRounded} subtitle="文件仅在当前设备计算，不会上传">
        {file ? (
          <FileRow name={file.name} facts={[`${(file.size / 1024).toFixed(1)} KB`]} />
        ) : (
          <span className={styles.noFile}>
            <Icon icon={UploadFileRounded} size={48} />
          </span>
        )}
      </ToolSectionPanel>
      <ToolSectionPanel title="期望摘要（可选）" icon={ChecklistRounded}>
        <ToolField
          label="期望摘要（可选）"
          hideLabel
          placeholder="粘贴发布方提供的摘要以进行一致性校验"
          monospace
          value={expected}
          onChange={setExpected}
        />
      </ToolSectionPanel>
      <ToolResultPanel
        title={`${result?.algorithm ?? algorithm} 摘要`}
        value={result?.digest ?? ''}
        placeholder="选择文件后显示计算结果"
        onCopy={copy}
        monospace
        footer={result && trim(expected) && <Verdict {...compareDigest(result.digest, expected)} />}
      />
    </ToolPageChrome>
  )
}

function Verdict({ matched, isKnown, other }: ReturnType<typeof compareDigest>) {
  if (!isKnown) return <p>粘贴的不是 MD5、SHA-1 或 SHA-256 摘要，无法比较</p>
  return (
    <>
      <strong className={matched ? styles.matched : styles.different}>
        <Icon icon={matched ? VerifiedRounded : ErrorRounded} size={20} />
        {matched ? '摘要一致' : '摘要不一致'}
      </strong>
      {other && <p>{`粘贴的是 ${other} 摘要，请改选 ${other}`}</p>}
    </>
  )
}
