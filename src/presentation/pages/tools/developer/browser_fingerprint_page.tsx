import AccessibilityNewRounded from '@mui/icons-material/AccessibilityNewRounded'
import ChecklistRounded from '@mui/icons-material/ChecklistRounded'
import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import ContrastRounded from '@mui/icons-material/ContrastRounded'
import DevicesRounded from '@mui/icons-material/DevicesRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import FingerprintRounded from '@mui/icons-material/FingerprintRounded'
import IosShareRounded from '@mui/icons-material/IosShareRounded'
import PrivacyTipRounded from '@mui/icons-material/PrivacyTipRounded'
import ShieldRounded from '@mui/icons-material/ShieldRounded'
import { type Environment, readableSections, report } from '@/domain/services/developer/browser_fingerprint_tools'
import { readEnvironment } from '@/platform/environment'
import { useCopy } from '@/presentation/models/use_copy'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { Icon } from '@/presentation/widgets/basics/icon'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { FactList } from '@/presentation/widgets/results/fact_list'
import styles from './browser_fingerprint_page.module.css'

const icons = {
  devices: DevicesRounded,
  contrast: ContrastRounded,
  accessibility: AccessibilityNewRounded,
  shield: ShieldRounded,
}

const scope = [
  ['devices', '运行平台与视口', '平台、语言、窗口尺寸和像素密度'],
  ['contrast', '显示与辅助功能', '明暗模式、动画与辅助导航偏好'],
  ['shield', '隐私边界', '不读取 IP，不生成持久标识，不上传报告'],
] as const

export function BrowserFingerprintPage({ tool }: ToolPageProps) {
  const task = useToolTask<Environment>()
  const file = useResultFile(task)
  const copy = useCopy(task, '检测报告已复制')
  const { result } = task

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      resultFile={file}
      primaryLabel={result ? '重新检测' : '检测当前环境'}
      primaryIcon={FingerprintRounded}
      onPrimary={() => task.run(readEnvironment, { done: '环境信息已在本地生成' })}
      secondaryLabel={result && '清空'}
      onSecondary={task.clear}
    >
      <ToolSectionPanel title="检测范围" icon={PrivacyTipRounded}>
        <ul className={styles.scope}>
          {scope.map(([icon, title, subtitle]) => (
            <li key={title}>
              <Icon icon={icons[icon]} size={24} />
              <div>
                <p>{title}</p>
                <small>{subtitle}</small>
              </div>
            </li>
          ))}
        </ul>
      </ToolSectionPanel>
      {result ? (
        <>
          {readableSections(result).map(({ title, icon, rows }) => (
            <ToolSectionPanel key={title} title={title} icon={icons[icon]} data-result>
              <FactList facts={rows} />
            </ToolSectionPanel>
          ))}
          <ToolSectionPanel
            title="复制或导出"
            icon={IosShareRounded}
            subtitle="需要给技术人员排查时，可复制或导出结构化 JSON 报告"
          >
            <div className={styles.actions}>
              <Button variant="outlined" startIcon={<ContentCopyRounded />} onClick={() => copy(report(result))}>
                复制 JSON 报告
              </Button>
              <Button
                variant="outlined"
                startIcon={<DownloadRounded />}
                onClick={() => file.save(report(result), 'environment-report.json', 'application/json')}
              >
                导出 JSON
              </Button>
            </div>
          </ToolSectionPanel>
        </>
      ) : (
        <ToolSectionPanel title="检测结果" icon={ChecklistRounded}>
          <EmptyResult text="开始检测后，这里会以中文分组展示当前公开运行环境信息" />
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}
