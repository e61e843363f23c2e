import PlayCircleOutlineRounded from '@mui/icons-material/PlayCircleOutlineRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { funnyNews } from '@/data/remote/funny_news_api'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { nothing } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import styles from './shadiao_news_page.module.css'

export function ShadiaoNewsPage({ tool }: ToolPageProps) {
  const task = useOnlineAnswer({
    ask: funnyNews,
    working: '正在获取一条沙雕新闻',
    done: () => nothing('内容由随机新闻接口提供。'),
    failed: '加载失败：',
  })
  const { busy, result: news } = task
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? '加载中' : '换一条'}
      primaryIcon={RefreshRounded}
      onPrimary={task.load}
    >
      {news ? (
        <SoftPanel className={styles.news} data-result>
          <h2>{news.title}</h2>
          <p>{news.content}</p>
          {news.video && (
            <div className={styles.video} style={{ color: tool.color }}>
              <PlayCircleOutlineRounded />
              <span>视频链接：{news.video}</span>
            </div>
          )}
        </SoftPanel>
      ) : (
        busy && <EmptyResult busy />
      )}
    </ToolPageChrome>
  )
}
