import { useEffect, useMemo, useState } from 'react'
import type { ToolItem } from '@/domain/entities/tool_item'

type Search = typeof import('@/application/similar_tools').similarTools

/**
 * What comes closest to a query that nothing holds as it stands; undefined until that is known. What it takes loads when
 * somebody begins to type, not with the home page.
 */
export function useSimilarTools(tools: readonly ToolItem[], query: string, foundNothing: boolean) {
  const [search, setSearch] = useState<Search>()
  const isTyping = query !== ''
  useEffect(() => {
    if (!isTyping) return
    const loading = import('@/application/similar_tools').then(({ similarTools }) => similarTools)
    loading.catch((): Search => () => []).then((loaded) => setSearch(() => loaded))
  }, [isTyping])
  return useMemo(() => (foundNothing ? search?.(tools, query) : []), [search, tools, query, foundNothing])
}
