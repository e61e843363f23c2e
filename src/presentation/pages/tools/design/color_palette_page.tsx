import AutoAwesomeRounded from '@mui/icons-material/AutoAwesomeRounded'
import FavoriteBorderRounded from '@mui/icons-material/FavoriteBorderRounded'
import FavoriteRounded from '@mui/icons-material/FavoriteRounded'
import { useRef, useState } from 'react'
import { AccountValue } from '@/application/account_value'
import { useNotifier } from '@/core/change_notifier'
import * as ColorTools from '@/core/color_tools'
import { findColors, type NamedColor, namedColors } from '@/domain/services/design/named_colors'
import { lettersOn } from '@/presentation/design_system/letters_on'
import { useKeptState } from '@/presentation/models/tab_memory'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { ColorField } from '@/presentation/widgets/fields/color_field'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSearchField } from '@/presentation/widgets/fields/tool_search_field'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import styles from './color_palette_page.module.css'

const firstColor = '#2F80ED'
const harmonies = { analogous: '邻近', complementary: '互补', triadic: '三色', monochromatic: '同色' }
const families = ['红粉', '橙黄', '绿青', '蓝紫', '黑白灰']

/** The favourites' codes, in the order they were marked. */
const favorites = new AccountValue<readonly string[]>('vantor_color_palette_settings', {
  empty: [],
  decode: (text) => (JSON.parse(text).favorites as unknown[]).map(String),
  encode: (favorites) => JSON.stringify({ favorites }),
})

export function ColorPalettePage({ tool }: ToolPageProps) {
  const { value: marked } = useNotifier(favorites)
  const task = useToolTask<void>()
  const copyOne = useCopy(task, (hex) => `${hex} 已复制`)
  const copyAll = useCopy(task, '全部颜色已复制', { signIn: false })
  const [base, setBase] = useKeptState('base', firstColor)
  const [harmony, setHarmony] = useKeptState<ColorTools.ColorHarmony>('harmony', 'analogous')
  const [palette, setPalette] = useKeptState('palette', () =>
    ColorTools.palette(ColorTools.parseHex(firstColor), harmony),
  )
  const [family, setFamily] = useState('全部')
  const [searched, setSearched] = useState('')
  const strip = useRef<HTMLDivElement>(null)

  const generate = (from = base, by = harmony) =>
    task.run(
      () => {
        const color = ColorTools.parseHex(from)
        setBase(ColorTools.hex(color))
        setPalette(ColorTools.palette(color, by))
      },
      { done: '已生成 5 色配色方案' },
    )
  const relate = (by: ColorTools.ColorHarmony) => {
    setHarmony(by)
    return generate(base, by)
  }
  /** The library is long, and what comes of its colours stands above it. */
  const generateFrom = async ({ hex }: NamedColor) => {
    await generate(hex)
    strip.current?.scrollIntoView({ block: 'center' })
  }
  const mark = ({ hex }: NamedColor) =>
    favorites.keep((all) => (all.includes(hex) ? all.filter((other) => other !== hex) : [...all, hex]))

  const isInFamily = (color: NamedColor) =>
    family === '全部' || (family === '收藏' ? marked.includes(color.hex) : color.family === family)
  const found = findColors(namedColors, searched).filter(isInFamily)
  const hexes = palette.map(ColorTools.hex)
  const copyPalette = () => copyAll(hexes.join('\n'))
  const filters = Object.fromEntries(['全部', ...families].map((name) => [name, name]))

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel="生成配色"
      primaryIcon={AutoAwesomeRounded}
      onPrimary={() => generate()}
      secondaryLabel="复制全部"
      onSecondary={copyPalette}
    >
      <ToolSectionPanel title="基础颜色" subtitle="输入一个 HEX 颜色作为配色起点">
        <ColorField label="基础 HEX" value={base} onChange={setBase} enterKeyHint="go" />
      </ToolSectionPanel>
      <ToolSectionPanel title="色彩关系">
        <SegmentedChoice label="色彩关系" options={harmonies} value={harmony} onChange={relate} />
      </ToolSectionPanel>
      <ToolSectionPanel
        title="生成色板"
        trailing={<CopyButton label="复制全部颜色" onCopy={copyPalette} />}
        data-result
      >
        <div ref={strip} className={styles.strip}>
          {hexes.map((hex, at) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: of a grey, several colours are the same
            <span key={at} style={{ background: hex }} />
          ))}
        </div>
        <ol className={styles.palette}>
          {palette.map((color, at) => {
            const hex = ColorTools.hex(color)
            return (
              // biome-ignore lint/suspicious/noArrayIndexKey: the same
              <li key={at}>
                <span style={{ background: hex }} />
                <strong>
                  {at + 1} {hex}
                </strong>
                {ColorTools.hsl(color)}
                <CopyButton label={`复制 ${hex}`} onCopy={() => copyOne(hex)} />
              </li>
            )
          })}
        </ol>
      </ToolSectionPanel>
      <ToolSectionPanel title="精选颜色库" subtitle="42 种命名色，支持分类、搜索与本地收藏；点击颜色生成方案">
        <ToolSearchField hint="搜索颜色名称或 HEX" value={searched} onChange={setSearched} />
        <SegmentedChoice
          chips
          label="分类"
          options={{ ...filters, 收藏: `收藏 ${marked.length}` }}
          value={family}
          onChange={setFamily}
        />
        {found.length === 0 && <EmptyResult text="没有符合条件的颜色" />}
        <ul className={styles.library}>
          {found.map((color) => (
            <ColorCard
              key={color.hex}
              color={color}
              isFavorite={marked.includes(color.hex)}
              onTap={() => generateFrom(color)}
              onCopy={() => copyOne(color.hex)}
              onMark={() => mark(color)}
            />
          ))}
        </ul>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

interface ColorCardProps {
  color: NamedColor
  isFavorite: boolean
  onTap: () => unknown
  onCopy: () => Promise<boolean>
  onMark: () => unknown
}

function ColorCard({ color: { name, hex }, isFavorite, onTap, onCopy, onMark }: ColorCardProps) {
  const markLabel = isFavorite ? '取消收藏' : '收藏颜色'
  return (
    <li className={styles.card} style={{ background: hex, ...lettersOn(ColorTools.parseHex(hex), 0.48) }}>
      <button type="button" className={styles.name} onClick={onTap}>
        {name}
        <small>{hex}</small>
      </button>
      <CopyButton label={`复制 ${hex}`} onCopy={onCopy} />
      <button
        type="button"
        className={styles.mark}
        title={markLabel}
        aria-label={`${markLabel}：${name}`}
        onClick={onMark}
      >
        <Icon icon={isFavorite ? FavoriteRounded : FavoriteBorderRounded} size={20} />
      </button>
    </li>
  )
}
