import { memo, useEffect, useMemo, useRef } from 'react'
import { HomeState } from '@/application/home_state'
import { searchTools, searchWebsites } from '@/application/tool_search'
import { useNotifier } from '@/core/change_notifier'
import type { WebsiteItem } from '@/domain/entities/website_item'
import { useSearchQuery } from '@/presentation/models/use_search_query'
import { useFoundInTab, useTabMemory } from '@/presentation/models/use_tab_memory'
import { BackButton } from '@/presentation/widgets/pages/back_button'
import { ScrollingPage } from '@/presentation/widgets/pages/scrolling_page'
import { ThemedPageBackground } from '@/presentation/widgets/pages/themed_page_background'
import { SectionTitle } from '@/presentation/widgets/panels/section_title'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { GrowingList } from '@/presentation/widgets/results/growing_list'
import { FoundTools, similarTitle } from '../found_tools'
import { SearchBar } from '../search_bar'
import { useSimilarTools } from '../use_similar_tools'
import { FeedbackFeatureCard, FeedbackIllustration } from './feedback_feature_card'
import { SearchHistoryPanel } from './search_history_panel'
import { SearchHistoryStore, withSearch } from './search_history_store'
import styles from './search_page.module.css'
import { SearchWebsiteTile } from './search_website_tile'

const suggestions = ['图片压缩', '二维码', 'PDF', '配色', '在线文档']

/** Searches the tools and the recommended websites. */
export function SearchPage() {
  const history = useNotifier(SearchHistoryStore).load()
  const { text, setText, query } = useSearchQuery(useFoundInTab<string>('search'))
  useTabMemory('search', () => text)
  const scroller = useRef<HTMLDivElement>(null)
  // Without the websites the tools are still found.
  useEffect(() => {
    HomeState.refresh().catch(() => {})
  }, [])

  const type = (typed: string) => {
    setText(typed)
    scroller.current?.scrollTo(0, 0)
  }
  const remember = (searched: string) => {
    if (searched) SearchHistoryStore.save(withSearch(history, searched))
  }
  const searchFor = (chosen: string) => {
    type(chosen)
    remember(chosen)
  }

  return (
    <ThemedPageBackground>
      <ScrollingPage
        scroller={scroller}
        header={
          <header className={styles.header}>
            <div className={styles.back}>
              <BackButton />
            </div>
            <h1 className={styles.title}>搜索</h1>
            <SearchBar
              hint="搜索工具、网站或关键词"
              autoFocus
              value={text}
              onChange={type}
              onSearch={() => remember(text.trim())}
            />
          </header>
        }
      >
        <div className={styles.content}>
          {query === '' && (
            <>
              <SearchHistoryPanel
                history={history}
                onUse={searchFor}
                onRemove={(removed) => SearchHistoryStore.save(history.filter((entry) => entry !== removed))}
                onClear={() => SearchHistoryStore.save([])}
              />
              <div className={styles.suggestions}>
                {suggestions.map((suggestion) => (
                  <button key={suggestion} type="button" onClick={() => searchFor(suggestion)}>
                    {suggestion}
                  </button>
                ))}
              </div>
            </>
          )}
          <SearchResults query={query} />
          <FeedbackFeatureCard />
        </div>
      </ScrollingPage>
    </ThemedPageBackground>
  )
}

/** While nothing is searched for: the first tools and websites. */
const SearchResults = memo(function SearchResults({ query }: { query: string }) {
  const { tools: allTools, websites: allWebsites } = useNotifier(HomeState)
  // An empty search finds everything, and readies the texts that the first key will search.
  const found = useMemo(() => searchTools(allTools, query).slice(0, query ? undefined : 4), [allTools, query])
  const websites = useMemo(
    () => searchWebsites(allWebsites, query).slice(0, query ? undefined : 3),
    [allWebsites, query],
  )

  const foundNothing = found.length + websites.length === 0
  const similar = useSimilarTools(allTools, query, foundNothing)
  const tools = foundNothing ? similar : found

  if (!tools) return null
  if (tools.length + websites.length === 0) return <NoSearchResult query={query} />
  const title = foundNothing ? similarTitle : query ? '工具结果' : '常用工具'
  return (
    <>
      {tools.length > 0 && <FoundTools title={title} tools={tools} query={query} />}
      {websites.length > 0 && <FoundWebsites query={query} websites={websites} />}
    </>
  )
})

function FoundWebsites({ query, websites }: { query: string; websites: readonly WebsiteItem[] }) {
  return (
    <section className={styles.section}>
      <SectionTitle
        icon="public_rounded"
        color="#4e9cf7"
        title={query ? '网站结果' : '推荐网站'}
        actionLabel={`${websites.length} 个`}
      />
      <GrowingList items={websites} subject={query} step={5}>
        {(website) => (
          <li className={styles.row}>
            <SearchWebsiteTile website={website} />
          </li>
        )}
      </GrowingList>
    </section>
  )
}

function NoSearchResult({ query }: { query: string }) {
  return (
    <SoftPanel className={styles.nothing}>
      <FeedbackIllustration />
      <p className={styles.nothingTitle} role="status">
        没有找到“{query}”
      </p>
      <p className={styles.nothingHint}>可以把想要的工具反馈给作者</p>
    </SoftPanel>
  )
}
