import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import FavoriteBorderRounded from '@mui/icons-material/FavoriteBorderRounded'
import FavoriteRounded from '@mui/icons-material/FavoriteRounded'
import { useState } from 'react'
import { AccountValue } from '@/application/account_value'
import { useNotifier } from '@/core/change_notifier'
import * as ColorTools from '@/core/color_tools'
import { findColors } from '@/domain/services/design/named_colors'
import { type TraditionalColor, traditionalColors } from '@/domain/services/design/traditional_colors'
import { lettersOn } from '@/presentation/design_system/letters_on'
import { longPress } from '@/presentation/models/long_press'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSearchField } from '@/presentation/widgets/fields/tool_search_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyRow } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import styles from './color_atlas_page.module.css'

const [firstColor] = traditionalColors as readonly [TraditionalColor]
const families = { 全部: '全部', 红粉: '红粉', 橙黄: '橙黄', 青绿: '青绿', 蓝紫: '蓝紫', 中性色: '中性色' }
const terms = [...new Set(traditionalColors.map(({ term }) => term))]

/** The favourites' names, in the order they were marked. */
const favoriteNames = new AccountValue<readonly string[]>('tessel_color_atlas_favorites', {
  empty: [],
  decode: (text) => (JSON.parse(text) as unknown[]).map(String),
  encode: (names) => JSON.stringify(names),
})

const lettersOnHex = (hex: string, threshold = 0.5) => lettersOn(ColorTools.parseHex(hex), threshold)

export function EnhancedColorAtlasPage({ tool }: ToolPageProps) {
  const task = useToolTask<never>()
  const copy = useCopy(task, (copied) => `已复制 ${copied}`)
  const [searched, setSearched] = useState('')
  const [family, setFamily] = useState<keyof typeof families>('全部')
  const [chosen, setChosen] = useState(firstColor)
  const { value: marked } = useNotifier(favoriteNames)
  const favorites = traditionalColors.filter(({ name }) => marked.includes(name))

  const found = findColors(traditionalColors, searched).filter((color) => family === '全部' || color.family === family)
  const isFavorite = favorites.includes(chosen)
  const mark = () =>
    favoriteNames.keep((all) =>
      all.includes(chosen.name) ? all.filter((other) => other !== chosen.name) : [...all, chosen.name],
    )
  const clearFilter = () => {
    setSearched('')
    setFamily('全部')
  }

  const { hue, saturation, lightness } = ColorTools.toHsl(ColorTools.parseHex(chosen.hex))
  const [h, s, l] = [hue, saturation, lightness].map(Math.round)
  const values = [
    ['HEX', chosen.hex],
    ['RGB', `RGB(${ColorTools.parseHex(chosen.hex).join(', ')})`],
    ['HSL', `HSL(${h}°, ${s}%, ${l}%)`],
  ] as const
  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      briefNotice
      primaryLabel={`复制 ${chosen.hex}`}
      primaryIcon={ContentCopyRounded}
      onPrimary={() => copy(chosen.hex)}
      secondaryLabel="清空筛选"
      onSecondary={clearFilter}
    >
      <div
        className={styles.chosen}
        style={{ '--chosen': chosen.hex, ...lettersOnHex(chosen.hex, 0.52) } as React.CSSProperties}
        data-testid="chosen"
      >
        <p>
          <strong>{chosen.name}</strong>
          中国传统色 · {chosen.term} · {chosen.family}
        </p>
        <button type="button" aria-label={isFavorite ? '取消收藏' : '收藏颜色'} onClick={mark}>
          <Icon icon={isFavorite ? FavoriteRounded : FavoriteBorderRounded} size={24} />
        </button>
      </div>
      <ToolSectionPanel title={`${chosen.term}推荐色`} subtitle="同一节气的颜色天然协调，适合搭配使用">
        <div className={styles.matching}>
          {traditionalColors
            .filter(({ term }) => term === chosen.term)
            .map((color) => (
              <button
                key={color.name}
                type="button"
                style={{ background: color.hex, ...lettersOnHex(color.hex) }}
                onClick={() => setChosen(color)}
              >
                {color.name}
              </button>
            ))}
        </div>
      </ToolSectionPanel>
      <ToolSectionPanel title="颜色信息" subtitle="点击任意格式即可复制">
        <div>
          {values.map(([label, value]) => (
            <CopyRow key={label} label={`复制${label}`} onCopy={() => copy(value)}>
              <span className={styles.format}>{label}</span>
              <strong className={styles.value}>{value}</strong>
            </CopyRow>
          ))}
        </div>
      </ToolSectionPanel>
      <ToolSectionPanel title="浏览色谱" subtitle="按名称或色值搜索，点击色卡查看详情">
        <ToolSearchField hint="搜索颜色名称或 HEX 色值" value={searched} onChange={setSearched} />
        <SegmentedChoice chips label="色系" options={families} value={family} onChange={setFamily} />
        {found.length === 0 && <EmptyResult text="没有找到对应颜色" />}
        {terms.map((term) => (
          <TermColors
            key={term}
            term={term}
            colors={found.filter((color) => color.term === term)}
            favorites={favorites}
            onChoose={setChosen}
            onPress={({ hex }) => copy(hex)}
          />
        ))}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

interface TermColorsProps {
  term: string
  colors: readonly TraditionalColor[]
  favorites: readonly TraditionalColor[]
  onChoose: (color: TraditionalColor) => void
  /** A long press. */
  onPress: (color: TraditionalColor) => unknown
}

function TermColors({ term, colors, favorites, onChoose, onPress }: TermColorsProps) {
  if (colors.length === 0) return null
  return (
    <section>
      <h3 className={styles.term}>
        {term}
        <small>{colors.length} 色</small>
      </h3>
      <div className={styles.tiles}>
        {colors.map((color) => (
          <button
            key={color.name}
            type="button"
            aria-label={`${color.family} ${color.name} ${color.hex}`}
            style={{ background: color.hex, ...lettersOnHex(color.hex) }}
            onClick={() => onChoose(color)}
            {...longPress(() => onPress(color))}
          >
            <span>
              {color.family}
              {favorites.includes(color) && <Icon icon={FavoriteRounded} size={16} />}
            </span>
            <strong>{color.name}</strong>
            <span>{color.hex}</span>
          </button>
        ))}
      </div>
    </section>
  )
}
