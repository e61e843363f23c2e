import type { ToolItem } from '@/domain/entities/tool_item'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { ToolGlyph } from '@/presentation/widgets/tools/tool_glyph'
import { ToolIllustration } from '@/presentation/widgets/tools/tool_illustration'
import { openTool } from '../open_tool'
import styles from './newest_tools_bento.module.css'

const illustrations: Readonly<Record<string, string>> = {
  'image-eraser': 'assets/illustrations/home_new_ai_watermark.avif',
  'face-mosaic': 'assets/illustrations/home_new_face_mosaic.avif',
  'gold-price-history': 'assets/illustrations/home_new_gold_history.avif',
  'authorized-downloader': 'assets/illustrations/home_new_downloader.avif',
  'camera-distance': 'assets/illustrations/home_new_ar_measure.avif',
  'oil-price': 'assets/illustrations/home_new_oil_price.avif',
  'pdf-word': 'assets/illustrations/home_new_pdf_word.avif',
  currency: 'assets/illustrations/home_new_currency.avif',
}

/** Up to four new tools as a mosaic: a tall card, two small ones and a wide one below them. */
export function NewestToolsBento({ tools }: { tools: readonly ToolItem[] }) {
  return (
    <div className={tools.length < 4 ? styles.pairs : styles.mosaic}>
      {tools.map((tool) => (
        <button key={tool.id} type="button" className={styles.card} onClick={() => openTool(tool)}>
          <span className={styles.title}>
            <AutoFitText text={tool.title} minFontSize={9} maxLines={2} />
          </span>
          <span className={styles.picture}>
            <ToolIllustration path={illustrations[tool.id]} fallback={<ToolGlyph tool={tool} size={44} />} />
          </span>
        </button>
      ))}
    </div>
  )
}
