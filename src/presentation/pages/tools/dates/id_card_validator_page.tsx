import BadgeRounded from '@mui/icons-material/BadgeRounded'
import CheckCircleRounded from '@mui/icons-material/CheckCircleRounded'
import ErrorOutlineRounded from '@mui/icons-material/ErrorOutlineRounded'
import FactCheckRounded from '@mui/icons-material/FactCheckRounded'
import GppBadRounded from '@mui/icons-material/GppBadRounded'
import VerifiedUserRounded from '@mui/icons-material/VerifiedUserRounded'
import { useState } from 'react'
import { dateText } from '@/core/dates'
import { narrow } from '@/core/number_text'
import { withoutWhiteSpace } from '@/core/text'
import * as IdCardTools from '@/domain/services/dates/id_card_tools'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolField } from '@/presentation/widgets/fields/tool_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { FactList } from '@/presentation/widgets/results/fact_list'
import styles from './id_card_validator_page.module.css'

export function IdCardValidatorPage({ tool }: ToolPageProps) {
  // Not kept for a dropped page, as the page promises: browsers write that to the disk.
  const [number, setNumber] = useState('')
  const task = useToolTask<IdCardTools.IdCardValidationResult>()
  const copy = useCopy(task, '校验分析已复制')
  const { result } = task

  const validate = () =>
    task.run(() => IdCardTools.validate(number), {
      done: ({ valid, issues }) =>
        valid ? '号码结构与校验位均有效' : { text: `发现 ${issues.length} 个问题`, kind: 'error' },
    })

  /** A verdict never stands below another number. */
  const change = (changed: string) => {
    setNumber(changed)
    task.clear()
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="校验号码"
      primaryIcon={VerifiedUserRounded}
      onPrimary={validate}
      secondaryLabel="清空"
      onSecondary={() => change('')}
    >
      <ToolSectionPanel title="身份证号码" icon={BadgeRounded} subtitle="号码仅在当前设备中校验，不会保存或上传">
        <ToolField
          label="身份证号码"
          hideLabel
          monospace
          placeholder="输入 18 位居民身份证号码"
          autoCapitalize="characters"
          enterKeyHint="go"
          value={number}
          onChange={(typed) => change(asNumber(typed))}
          trailing={`${withoutWhiteSpace(number).length}/18`}
        />
      </ToolSectionPanel>
      <ToolSectionPanel
        data-result
        title="校验结果"
        icon={result?.valid ? CheckCircleRounded : FactCheckRounded}
        trailing={<CopyButton label="复制分析" onCopy={result && (() => copy(IdCardTools.copyText(result)))} />}
      >
        {result ? <Analysis result={result} /> : <EmptyResult text="输入号码后查看结构与校验位分析" />}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

/** What a number can hold: 18 digits or X, and any blanks between them. */
function asNumber(typed: string): string {
  return /^(?: *\S){0,18} */.exec(narrow(typed).replace(/[^\dX ]/gi, ''))?.[0] ?? ''
}

function Analysis({ result }: { result: IdCardTools.IdCardValidationResult }) {
  const { valid, region, birthDate, sex, issues } = result
  const Mark = valid ? VerifiedUserRounded : GppBadRounded
  const isCheckWrong = issues.some((issue) => issue.includes('校验位'))
  return (
    <>
      <p className={styles.verdict} data-valid={valid}>
        <Mark />
        {valid ? '有效身份证号码' : '号码未通过校验'}
      </p>
      <FactList
        facts={[
          ['签发地区', region ?? '无法识别'],
          ['出生日期', birthDate ? dateText(birthDate) : '无效'],
          ['性别编码', sex ?? '无法识别'],
          ['校验位', sex ? (isCheckWrong ? '错误' : '通过') : '无法识别'],
        ]}
      />
      {issues.length > 0 && (
        <ul className={styles.issues}>
          {issues.map((issue) => (
            <li key={issue}>
              <ErrorOutlineRounded style={{ fontSize: 18 }} />
              {issue}
            </li>
          ))}
        </ul>
      )}
    </>
  )
}
