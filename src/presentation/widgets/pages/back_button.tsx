import { useNavigator } from '@/presentation/routing/page_stack'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './back_button.module.css'

/** Closes the page. */
export function BackButton() {
  const navigator = useNavigator()
  return (
    <button type="button" className={styles.back} title="返回" aria-label="返回" onClick={() => navigator.pop()}>
      <ToolIcon name="arrow_back_rounded" size={20} />
    </button>
  )
}
