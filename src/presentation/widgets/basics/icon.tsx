import type { ToolIconName } from '@/domain/entities/tool_item'
import { ToolIcon } from '@/presentation/widgets/tools/tool_icon'
import type SvgIcon from './svg_icon'

/** An icon of the catalog by its name, or one that the page imports: `icon={TuneRounded}`. */
export type IconSource = ToolIconName | typeof SvgIcon

export function Icon({ icon: Drawn, size }: { icon: IconSource; size: number }) {
  return typeof Drawn === 'string' ? (
    <ToolIcon name={Drawn} size={size} />
  ) : (
    <Drawn style={{ display: 'block', fontSize: size }} />
  )
}
