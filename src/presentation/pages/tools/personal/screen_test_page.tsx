import FormatColorFillRounded from '@mui/icons-material/FormatColorFillRounded'
import GradientRounded from '@mui/icons-material/GradientRounded'
import Grid4x4Rounded from '@mui/icons-material/Grid4x4Rounded'
import MonitorRounded from '@mui/icons-material/MonitorRounded'
import SkipNextRounded from '@mui/icons-material/SkipNextRounded'
import TextFieldsRounded from '@mui/icons-material/TextFieldsRounded'
import TonalityRounded from '@mui/icons-material/TonalityRounded'
import { useState } from 'react'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import styles from './screen_test_page.module.css'
import { colors, TestPicture } from './test_picture'
import { testWholeScreen } from './whole_screen_test'

const patterns = {
  solid: { title: '纯色', icon: FormatColorFillRounded, about: '纯色铺满画面，检查亮点、暗点与整体色偏' },
  grayscale: { title: '灰阶', icon: GradientRounded, about: '黑白平滑过渡，检查灰阶断层与亮度均匀度' },
  gradient: { title: '渐变', icon: TonalityRounded, about: '彩色渐变条带，检查色彩过渡与色域还原' },
  grid: { title: '网格', icon: Grid4x4Rounded, about: '黑白棋盘格，检查像素排布与边缘锐度' },
  text: { title: '清晰度', icon: TextFieldsRounded, about: '多种字号文字，检查清晰度与边缘渲染' },
} as const satisfies Record<string, { title: string; icon: IconSource; about: string }>

type Pattern = keyof typeof patterns

const tabs = Object.fromEntries(
  Object.entries(patterns).map(([pattern, { title, icon }]) => [
    pattern,
    <span key={pattern} className={styles.tab}>
      <Icon icon={icon} size={18} />
      {title}
    </span>,
  ]),
) as Record<Pattern, React.ReactNode>

/** Patterns on which the faults of a screen show. */
export function ScreenTestPage({ tool }: ToolPageProps) {
  const [pattern, setPattern] = useState<Pattern>('solid')
  const [index, setIndex] = useState(0)
  const navigator = useNavigator()

  const nextColor = () => {
    setPattern('solid')
    setIndex((index + 1) % colors.length)
  }

  return (
    <ToolPageChrome
      tool={tool}
      primaryLabel="下一种颜色"
      primaryIcon={SkipNextRounded}
      onPrimary={nextColor}
      secondaryLabel="大屏检测"
      onSecondary={() => testWholeScreen(navigator, pattern, index)}
    >
      <SegmentedChoice label="图案" options={tabs} value={pattern} onChange={setPattern} />
      <ToolSectionPanel title="屏幕综合检测" icon={MonitorRounded} subtitle={patterns[pattern].about}>
        <div className={styles.stage}>
          <TestPicture
            pattern={pattern}
            index={index}
            hint="轻点切换"
            onTap={pattern === 'solid' ? nextColor : undefined}
          />
        </div>
        {pattern === 'solid' && (
          <div className={styles.colors} role="radiogroup" aria-label="颜色">
            {colors.map(({ name, color }, at) => (
              <label key={name}>
                <input
                  type="radio"
                  name="color"
                  aria-label={name}
                  checked={at === index}
                  onChange={() => setIndex(at)}
                />
                <span style={{ background: color }} />
              </label>
            ))}
          </div>
        )}
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
