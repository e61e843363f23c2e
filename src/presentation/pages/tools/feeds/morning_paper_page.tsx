import RefreshRounded from '@mui/icons-material/RefreshRounded'
import WbSunnyRounded from '@mui/icons-material/WbSunnyRounded'
import { latestMorningPaper } from '@/data/remote/morning_paper_api'
import { isOfPastDay, morningPaperText } from '@/domain/services/feeds/morning_paper'
import { useCopy } from '@/presentation/models/use_copy'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { nothing } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Badge } from '@/presentation/widgets/basics/badge'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { AnswerSource } from '@/presentation/widgets/results/answer_source'
import { CopyWordsButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { useExportedRegion } from '@/presentation/widgets/results/use_exported_region'
import styles from './morning_paper_page.module.css'

export function MorningPaperPage({ tool }: ToolPageProps) {
  const task = useOnlineAnswer({
    ask: latestMorningPaper,
    done: (paper) => {
      if (isOfPastDay(paper)) return nothing(`今天的早报还没有出来，这是 ${paper.date} 的`)
      return paper.isFromBackup ? '已通过备用线路更新' : '今日早报已更新'
    },
    failed: '加载失败：',
  })
  const copy = useCopy(task, '')
  const { region, exportAs } = useExportedRegion(task, { done: '早报长图已导出到', pixelRatio: 2 })
  const paper = task.result

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={task.busy ? '更新中' : '刷新早报'}
      primaryIcon={RefreshRounded}
      primaryEnabled
      onPrimary={task.load}
      secondaryLabel="导出图片"
      onSecondary={paper && (() => exportAs('morning-paper'))}
    >
      <div ref={region}>
        <ToolSectionPanel title={paper?.date ?? '今日早报'} icon={WbSunnyRounded} subtitle={paper?.motto} data-result>
          {paper ? (
            <ol className={styles.news}>
              {paper.news.map((text, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: the news have no names, and all change at once
                <li key={index}>
                  <Badge size={26}>{index + 1}</Badge>
                  {text}
                </li>
              ))}
            </ol>
          ) : (
            <EmptyResult busy={task.busy} busyText="正在获取今日资讯…" text="暂无数据" />
          )}
          <AnswerSource source={paper?.source} />
        </ToolSectionPanel>
      </div>
      <CopyWordsButton label="复制全文" onCopy={paper && (() => copy(morningPaperText(paper)))} />
    </ToolPageChrome>
  )
}
