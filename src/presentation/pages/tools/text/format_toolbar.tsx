import FormatBoldRounded from '@mui/icons-material/FormatBoldRounded'
import FormatItalicRounded from '@mui/icons-material/FormatItalicRounded'
import FormatSizeRounded from '@mui/icons-material/FormatSizeRounded'
import FormatStrikethroughRounded from '@mui/icons-material/FormatStrikethroughRounded'
import FormatUnderlinedRounded from '@mui/icons-material/FormatUnderlinedRounded'
import LinkRounded from '@mui/icons-material/LinkRounded'
import PaletteRounded from '@mui/icons-material/PaletteRounded'
import type { RichTextStyle } from '@/domain/services/text/rich_text_tools'
import { useNavigator } from '@/presentation/routing/page_stack'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import { ToolbarButton } from '@/presentation/widgets/basics/toolbar_button'
import { chooseFromMenu } from '@/presentation/widgets/dialogs/choose_from_menu'
import styles from './format_toolbar.module.css'

const toggles: readonly { label: string; icon: IconSource; style: RichTextStyle }[] = [
  { label: '粗体', icon: FormatBoldRounded, style: { bold: true } },
  { label: '斜体', icon: FormatItalicRounded, style: { italic: true } },
  { label: '下划线', icon: FormatUnderlinedRounded, style: { underline: true } },
  { label: '删除线', icon: FormatStrikethroughRounded, style: { strike: true } },
]

const sizes = { '14': '小号 14', '18': '正文 18', '24': '标题 24', '32': '大标题 32' }

const colors = {
  '#2f2926': <ColorChoice color="#2f2926" label="正文黑" />,
  '#d9473f': <ColorChoice color="#d9473f" label="强调红" />,
  '#1769aa': <ColorChoice color="#1769aa" label="链接蓝" />,
  '#16856b': <ColorChoice color="#16856b" label="墨绿" />,
}

interface FormatToolbarProps {
  onFormat: (style: RichTextStyle) => void
  onLink: () => void
}

export function FormatToolbar({ onFormat, onLink }: FormatToolbarProps) {
  const navigator = useNavigator()

  const chooseSize = async (button: HTMLElement) => {
    const size = await chooseFromMenu(navigator, button, sizes)
    if (size) onFormat({ size: Number(size) })
  }

  const chooseColor = async (button: HTMLElement) => {
    const color = await chooseFromMenu(navigator, button, colors)
    if (color) onFormat({ color })
  }

  return (
    <div
      role="toolbar"
      aria-label="文字样式"
      className={styles.toolbar}
      // A finger between two buttons must not close the keyboard either.
      data-keeps-keyboard
      onMouseDown={(event) => event.preventDefault()}
    >
      {toggles.map(({ label, icon, style }) => (
        <ToolbarButton key={label} label={label} icon={icon} onPress={() => onFormat(style)} />
      ))}
      <ToolbarButton label="链接" icon={LinkRounded} onPress={onLink} />
      <ToolbarButton label="字号" icon={FormatSizeRounded} onPress={chooseSize} opensMenu />
      <ToolbarButton label="文字颜色" icon={PaletteRounded} onPress={chooseColor} opensMenu />
    </div>
  )
}

function ColorChoice({ color, label }: { color: string; label: string }) {
  return (
    <span className={styles.color}>
      <i style={{ background: color }} />
      {label}
    </span>
  )
}
