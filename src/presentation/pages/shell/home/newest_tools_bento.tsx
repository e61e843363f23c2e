import type { ToolItem } from '@/domain/entities/tool_item'
import { AutoFitText } from '@/presentation/widgets/auto_fit_text'
import { ToolGlyph } from '@/presentation/widgets/tool_glyph'
import { openTool } from '../open_tool'
import styles from './newest_tools_bento.module.css'
import { ToolIllustration } from './tool_illustration'

const illustrations: Readonly<Record<string, string>> = {
  'image-eraser': 'home_new_ai_watermark.webp',
  'face-mosaic': 'home_new_face_mosaic.webp',
  'gold-price-history': 'home_new_gold_history.png',
  'authorized-downloader': 'home_new_downloader.png',
  'camera-distance': 'home_new_ar_measure.png',
  'oil-price': 'home_new_oil_price.png',
  'pdf-word': 'home_new_pdf_word.png',
  currency: 'home_new_currency.png',
}

/** Up to four new tools as a mosaic: a tall card, two small ones and a wide one below them. */
export function NewestToolsBento({ tools }: { tools: readonly ToolItem[] }) {
  return (
    <div className={tools.length < 4 ? styles.pairs : styles.mosaic}>
      {tools.map((tool) => {
        const picture = illustrations[tool.id]
        return (
          <button key={tool.id} type="button" className={styles.card} onClick={() => openTool(tool)}>
            <span className={styles.title}>
              <AutoFitText text={tool.title} minFontSize={5.5} />
            </span>
            <span className={styles.picture}>
              <ToolIllustration
                path={picture && `assets/illustrations/${picture}`}
                fallback={<ToolGlyph icon={tool.icon} color={tool.color} size={44} />}
              />
            </span>
          </button>
        )
      })}
    </div>
  )
}
