import type { WebsiteItem } from '@/domain/entities/website_item'
import { openExternalUrl } from '@/platform/external_url'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import { AssetGlyph } from '@/presentation/widgets/tools/tool_glyph'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import styles from './search_website_tile.module.css'

/** The websites that have a drawn icon. */
const drawn = new Set(['docs', 'icons', 'palette', 'nav', 'mail', 'json', 'markdown'])

export function SearchWebsiteTile({ website }: { website: WebsiteItem }) {
  const { id, name, description, url, color, icon } = website
  const open = async () => {
    const opened = await openExternalUrl(url)
    showTopNotice(`${opened ? '正在打开' : '暂无法打开'} ${name}`, opened ? 'info' : 'error')
  }
  return (
    <button type="button" className={styles.tile} onClick={open}>
      {drawn.has(id) ? (
        <AssetGlyph path={`assets/icons/website_${id}.avif`} size={42} />
      ) : (
        <SoftIconBox icon={icon} color={color} size={42} />
      )}
      <span className={styles.text}>
        <span className={styles.name}>
          <AutoFitText text={name} minFontSize={9} />
        </span>
        <span className={styles.description}>{description}</span>
      </span>
      <span className={styles.arrow}>
        <ToolIcon name="chevron_right_rounded" size={20} />
      </span>
    </button>
  )
}
