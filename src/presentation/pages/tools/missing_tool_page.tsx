import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { ThemedPageScaffold } from '@/presentation/widgets/pages/themed_page_scaffold'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolGlyph } from '@/presentation/widgets/tools/tool_glyph'
import { ToolPageHeader } from './frame/tool_page_header'
import styles from './missing_tool_page.module.css'

/** Stands in for a tool that has an entry in the catalog but no page yet. */
export function MissingToolPage({ tool }: ToolPageProps) {
  const navigator = useNavigator()
  return (
    <ThemedPageScaffold>
      <div className={styles.content}>
        <ToolPageHeader tool={tool} />
        <SoftPanel className={styles.panel}>
          <ToolGlyph tool={tool} size={72} raised />
          <h2 className={styles.title}>这个工具还没有上线</h2>
          <p className={styles.text}>「{tool.title}」还在开发中，现在无法使用。</p>
          <Button variant="contained" onClick={() => navigator.pop()}>
            返回
          </Button>
        </SoftPanel>
      </div>
    </ThemedPageScaffold>
  )
}
