import ColorizeRounded from '@mui/icons-material/ColorizeRounded'
import { useState } from 'react'
import * as ColorTools from '@/core/color_tools'
import { sampleColour } from '@/domain/services/images/sample_colour'
import { useCopy } from '@/presentation/models/use_copy'
import { useOpenedPicture } from '@/presentation/models/use_opened_picture'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { FactList } from '@/presentation/widgets/results/fact_list'
import { PictureStage } from '@/presentation/widgets/surfaces/picture_stage'
import styles from './image_color_picker_page.module.css'
import { LoupeLayer } from './loupe_layer'

const ways = { one: '单点', mean: '5 × 5 平均' }
const remembered = 12

export function ImageColorPickerPage({ tool }: ToolPageProps) {
  const task = useToolTask<never>()
  const { picture, opening, pick } = useOpenedPicture(task, { maxPixels: 4_000_000 })
  const [way, setWay] = useState<keyof typeof ways>('one')
  const [colour, setColour] = useState<ColorTools.RgbColor>()
  const [earlier, setEarlier] = useState<readonly string[]>([])
  const copy = useCopy(task, (copied) => `已复制 ${copied.split('\n', 1)[0]}`)

  const choose = async () => {
    const opened = await pick()
    if (!opened) return
    task.clear()
    setColour(undefined)
    if (opened.notice) task.say(opened.notice)
  }
  const remember = () => {
    if (!colour) return
    const hex = ColorTools.hex(colour)
    setEarlier((before) => [hex, ...before.filter((other) => other !== hex)].slice(0, remembered))
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      busy={opening}
      primaryLabel={opening ? '处理中' : picture ? '更换图片' : '选择图片'}
      primaryIcon={ColorizeRounded}
      primaryEnabled={!opening}
      onPrimary={choose}
    >
      {picture ? (
        <ToolSectionPanel title="图片预览" subtitle="按住图片拖动，松手记下颜色">
          <PictureStage label="图片预览" subject={picture} picture={picture.raster}>
            <LoupeLayer
              raster={picture.raster}
              onPoint={(x, y) => setColour(sampleColour(picture.raster, x, y, way === 'one' ? 0 : 2))}
              onTake={remember}
            />
          </PictureStage>
          <SegmentedChoice label="取样" options={ways} value={way} onChange={setWay} />
        </ToolSectionPanel>
      ) : (
        <PickPicture busy={opening} onPick={choose} />
      )}
      {colour && (
        <ToolSectionPanel title="颜色">
          <div className={styles.swatch} style={{ background: ColorTools.hex(colour) }} />
          <FactList
            monospace
            facts={[
              ['HEX', ColorTools.hex(colour)],
              ['RGB', ColorTools.rgb(colour)],
              ['HSL', ColorTools.hsl(colour)],
            ]}
            onCopy={copy}
          />
        </ToolSectionPanel>
      )}
      {earlier.length > 0 && (
        <ToolSectionPanel
          title="最近取色"
          trailing={<CopyButton label="复制全部" onCopy={() => copy(earlier.join('\n'))} />}
        >
          <ul className={styles.earlier}>
            {earlier.map((hex) => (
              <li key={hex}>
                <button type="button" aria-label={`复制 ${hex}`} onClick={() => copy(hex)}>
                  <span style={{ background: hex }} />
                  {hex}
                </button>
              </li>
            ))}
          </ul>
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}
