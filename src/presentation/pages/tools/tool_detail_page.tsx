import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import MoreVertRounded from '@mui/icons-material/MoreVertRounded'
import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import StarOutlineRounded from '@mui/icons-material/StarOutlineRounded'
import type { ReactNode } from 'react'
import { descriptionOf } from '@/data/catalog/tool_descriptions'
import type { ToolItem } from '@/domain/entities/tool_item'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { AutoFitText } from '@/presentation/widgets/basics/auto_fit_text'
import { Button, IconButton } from '@/presentation/widgets/basics/button'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import { PressableScale } from '@/presentation/widgets/basics/pressable_scale'
import { BackButton } from '@/presentation/widgets/pages/back_button'
import { ThemedPageScaffold } from '@/presentation/widgets/pages/themed_page_scaffold'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import { ToolGlyph } from '@/presentation/widgets/tools/tool_glyph'
import styles from './tool_detail_page.module.css'
import { UnitConverterDemo } from './unit_converter_demo'

interface Demo {
  readonly content: (tool: ToolItem) => ReactNode
  readonly secondaryAction: string
  readonly primaryAction: string
  readonly primaryIcon: IconSource
  /** The widths of the two buttons. */
  readonly columns: string
}

const unitConverter: Demo = {
  content: () => <UnitConverterDemo />,
  secondaryAction: '重置',
  primaryAction: '复制结果',
  primaryIcon: ContentCopyRounded,
  columns: '4fr 10fr',
}

const anyTool: Demo = {
  content: (tool) => <ToolCard tool={tool} />,
  secondaryAction: '清空',
  primaryAction: '开始使用',
  primaryIcon: PlayArrowRounded,
  columns: '3fr 6fr',
}

/** Shows the planned look of a tool that is still a prototype. Only the way back works. */
export function ToolDetailPage({ tool }: ToolPageProps) {
  const demo = tool.id === 'unit-converter' ? unitConverter : anyTool
  return (
    <ThemedPageScaffold bottomBar={<ActionBar {...demo} />}>
      <div className={styles.page}>
        <Header title={tool.title} />
        <div className={styles.demo}>{demo.content(tool)}</div>
      </div>
    </ThemedPageScaffold>
  )
}

function Header({ title }: { title: string }) {
  return (
    <header className={styles.header}>
      <BackButton />
      <h1>
        <AutoFitText text={title} minFontSize={9} />
      </h1>
      <HeaderButton icon={StarOutlineRounded} label="收藏" />
      <HeaderButton icon={MoreVertRounded} label="更多" />
    </header>
  )
}

function HeaderButton({ icon, label }: { icon: IconSource; label: string }) {
  return (
    <PressableScale>
      <IconButton aria-label={label}>
        <Icon icon={icon} size={22} />
      </IconButton>
    </PressableScale>
  )
}

function ToolCard({ tool }: ToolPageProps) {
  return (
    <SoftPanel className={styles.tool}>
      <ToolGlyph tool={tool} size={72} raised />
      <h2>{tool.title}</h2>
      <p>{descriptionOf(tool)}</p>
    </SoftPanel>
  )
}

function ActionBar({ secondaryAction, primaryAction, primaryIcon, columns }: Demo) {
  return (
    <div className={styles.bar}>
      <div className={styles.actions} style={{ gridTemplateColumns: columns }}>
        <PressableScale>
          <Button variant="outlined" fullWidth>
            {secondaryAction}
          </Button>
        </PressableScale>
        <PressableScale>
          <Button variant="contained" fullWidth startIcon={<Icon icon={primaryIcon} size={20} />}>
            {primaryAction}
          </Button>
        </PressableScale>
      </div>
    </div>
  )
}
