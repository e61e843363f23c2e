import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import KeyRounded from '@mui/icons-material/KeyRounded'
import { useState } from 'react'
import type { RsaKeyPairResult } from '@/domain/services/encoding/rsa_key_tools'
import { keyService } from '@/platform/workers/encoding/key_worker'
import { useCopy } from '@/presentation/models/use_copy'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { ToolResultPanel } from '@/presentation/widgets/results/tool_result_panel'
import { PemPanel } from './pem_panel'
import styles from './rsa_key_generator_page.module.css'

const sizes = { 2048: '2048', 3072: '3072', 4096: '4096' }

export function RsaKeyGeneratorPage({ tool }: ToolPageProps) {
  const [size, setSize] = useState<`${keyof typeof sizes}`>('2048')
  const task = useToolTask<RsaKeyPairResult>()
  const file = useResultFile(task)
  const copyFingerprint = useCopy(task, '指纹已复制')
  const copyBoth = useCopy(task, '公私钥已复制')
  const { result, busy } = task

  const generate = () => {
    task.say('正在使用安全随机数生成密钥，请稍候', 'plain')
    return task.run((signal) => keyService.run('generateRsa', [Number(size)], signal), {
      done: ({ bits }) => `${bits} 位 RSA 密钥对已生成`,
      failed: '生成失败：',
    })
  }

  const chooseSize = (chosen: typeof size) => {
    setSize(chosen)
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel={busy ? '正在生成' : '生成密钥对'}
      primaryIcon={KeyRounded}
      onPrimary={generate}
      secondaryLabel="清空"
      // A pair that is being generated still arrives.
      onSecondary={() => (busy ? task.say('') : task.clear())}
    >
      <ToolSectionPanel title="密钥规格" subtitle="私钥采用 PKCS#1，公钥采用 X.509 SubjectPublicKeyInfo">
        <SegmentedChoice label="密钥规格" options={sizes} value={size} onChange={chooseSize} disabled={busy} />
        <p className={styles.advice}>推荐 2048 位用于常规场景；更长密钥生成和运算耗时更高。</p>
      </ToolSectionPanel>
      {busy && (
        <ToolSectionPanel title="生成中">
          <div className={styles.spinner}>
            <Spinner size={36} />
          </div>
        </ToolSectionPanel>
      )}
      {!busy && !result && (
        <ToolSectionPanel title="密钥结果">
          <EmptyResult text="生成后可分别复制或导出公钥和私钥" />
        </ToolSectionPanel>
      )}
      {!busy && result && (
        <>
          <ToolResultPanel
            title="SHA-256 指纹"
            value={result.fingerprint}
            onCopy={copyFingerprint}
            copyLabel="复制指纹"
            monospace
          />
          <PemPanel title="公钥" pem={result.publicPem} fileName="tessel-rsa-public.pem" task={task} file={file} />
          <PemPanel title="私钥" pem={result.privatePem} fileName="tessel-rsa-private.pem" task={task} file={file} />
          <Button
            variant="outlined"
            startIcon={<ContentCopyRounded />}
            onClick={() => copyBoth(`${result.publicPem}\n\n${result.privatePem}`)}
          >
            复制全部密钥
          </Button>
        </>
      )}
    </ToolPageChrome>
  )
}
