import ChevronLeftRounded from '@mui/icons-material/ChevronLeftRounded'
import ChevronRightRounded from '@mui/icons-material/ChevronRightRounded'
import FormatQuoteRounded from '@mui/icons-material/FormatQuoteRounded'
import MovieRounded from '@mui/icons-material/MovieRounded'
import SearchRounded from '@mui/icons-material/SearchRounded'
import { useState } from 'react'
import { ServiceOrigins } from '@/core/env/build_settings'
import { trim } from '@/core/text'
import { outsideAddress } from '@/data/remote/online_address'
import { parseMovieLines } from '@/domain/services/feeds/movie_lines'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { nothing } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { QuestionField } from '@/presentation/widgets/fields/question_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { MovieCard } from './movie_card'

export function MovieLinesPage({ tool }: ToolPageProps) {
  const [typed, setTyped] = useKeptState('typed', '')
  /** What the results belong to, whatever is typed meanwhile. */
  const [search, setSearch] = useState<{ readonly word: string; readonly page: number }>()

  const task = useOnlineAnswer({
    subject: search ? JSON.stringify(search) : null,
    async ask(signal) {
      const address = outsideAddress('free/api/media/lines.php', {
        word: search?.word ?? '',
        page: String(search?.page),
      })
      const get = () => RemoteTextClient.getWithSource(address, { timeout: 35_000, signal })
      // The service is slow to wake up.
      const { text, source } = await get().catch((error) => {
        if (signal.aborted) throw error
        return get()
      })
      return { movies: parseMovieLines(text, ServiceOrigins.filmPosters), source }
    },
    done: ({ movies }) => (movies.length > 0 ? '' : nothing('没有找到匹配的台词')),
    failed: '查询失败：',
  })
  const { busy, result } = task
  const copy = useCopy(task, '')

  const ask = () => {
    const word = trim(typed)
    if (!word) return task.say('请输入搜索关键词', 'error')
    if (search?.word === word) return task.load()
    return setSearch({ word, page: 1 })
  }

  const clear = () => {
    setTyped('')
    setSearch(undefined)
    task.clear()
  }

  const turn = (search: { word: string; page: number }, by: number) => setSearch({ ...search, page: search.page + by })

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={busy ? '正在查询' : '查询'}
      primaryIcon={SearchRounded}
      onPrimary={ask}
      secondaryLabel="清空"
      onSecondary={clear}
    >
      <ToolSectionPanel title="搜索电影台词" icon={FormatQuoteRounded} subtitle="支持中英文台词、影片信息和逐条复制">
        <QuestionField
          label="搜索电影台词"
          hideLabel
          placeholder="例如：爱情"
          value={typed}
          onChange={setTyped}
          onAsk={ask}
        />
      </ToolSectionPanel>
      {search && (
        <ToolSectionPanel
          title={`第 ${search.page} 页结果`}
          icon={MovieRounded}
          subtitle={`“${search.word}”`}
          data-result
          trailing={
            <>
              <IconButton aria-label="上一页" disabled={search.page === 1} onClick={() => turn(search, -1)}>
                <ChevronLeftRounded />
              </IconButton>
              <IconButton aria-label="下一页" onClick={() => turn(search, 1)}>
                <ChevronRightRounded />
              </IconButton>
            </>
          }
        >
          {result?.movies.length ? (
            result.movies.map((movie, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a film can come more than once
              <MovieCard key={index} movie={movie} onCopy={copy} />
            ))
          ) : (
            <EmptyResult busy={busy} busyText="正在查询…" text="这一页没有台词" />
          )}
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}
