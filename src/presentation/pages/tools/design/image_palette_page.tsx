import ContentCopyRounded from '@mui/icons-material/ContentCopyRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import UploadFileRounded from '@mui/icons-material/UploadFileRounded'
import { useState } from 'react'
import * as ColorTools from '@/core/color_tools'
import { extractPalette, type PaletteColor, paletteJson } from '@/domain/services/design/palette'
import { useCopy } from '@/presentation/models/use_copy'
import { useOpenedPicture } from '@/presentation/models/use_opened_picture'
import { useResultFile } from '@/presentation/models/use_result_file'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { IconButton } from '@/presentation/widgets/basics/button'
import { PickPicture } from '@/presentation/widgets/fields/pick_picture'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyRow } from '@/presentation/widgets/results/copy_button'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { PictureStage } from '@/presentation/widgets/surfaces/picture_stage'
import styles from './image_palette_page.module.css'

export function ImagePaletteExtractorPage({ tool }: ToolPageProps) {
  const task = useToolTask<readonly PaletteColor[]>()
  const file = useResultFile(task)
  const { picture, opening, pick } = useOpenedPicture(task, { failed: '读取失败：' })
  const [count, setCount] = useState(6)
  const copyOne = useCopy(task, (hex) => `${hex} 已复制`)
  const copyAll = useCopy(task, '全部色值已复制', { signIn: false })
  const colors = task.result ?? []

  const extract = (from = picture) => {
    if (!from) return
    file.dismiss()
    return task.run(() => extractPalette(from.raster, count), {
      done: ({ length }) => `已提取 ${length} 个主色`,
      failed: '提取失败：',
    })
  }
  const choose = async () => {
    const picked = await pick()
    if (!picked) return
    task.clear()
    await extract(picked)
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      busy={opening}
      resultFile={file}
      primaryLabel={opening ? '提取中' : picture ? '重新提取配色' : '选择图片'}
      primaryIcon={picture ? RefreshRounded : UploadFileRounded}
      primaryEnabled={!opening}
      onPrimary={() => (picture ? extract() : choose())}
      secondaryLabel={picture && '换图'}
      onSecondary={opening ? undefined : choose}
    >
      {picture ? (
        <ToolSectionPanel title="图片预览" subtitle={picture.file.name}>
          <PictureStage label="图片预览" picture={picture.raster} />
        </ToolSectionPanel>
      ) : (
        <PickPicture busy={opening} onPick={choose} hint="支持 PNG、JPEG、WebP、BMP 和 GIF" />
      )}
      <ToolSectionPanel title="提取数量">
        <ToolSlider label="颜色" min={2} max={12} value={count} valueText={`${count} 色`} onChange={setCount} />
      </ToolSectionPanel>
      <ToolSectionPanel
        data-result
        title="主色配色"
        subtitle={colors.length > 0 ? '点击任一色块复制 HEX 色值' : '选择图片后在本地提取'}
        trailing={
          colors.length > 0 && (
            <>
              <IconButton
                title="复制全部色值"
                aria-label="复制全部色值"
                onClick={() => copyAll(colors.map(({ rgb }) => ColorTools.hex(rgb)).join('\n'))}
              >
                <ContentCopyRounded />
              </IconButton>
              <IconButton
                title="导出 JSON"
                aria-label="导出 JSON"
                onClick={() =>
                  file.save(paletteJson(picture?.file.name ?? '', colors), 'image-palette.json', 'application/json')
                }
              >
                <DownloadRounded />
              </IconButton>
            </>
          )
        }
      >
        {colors.length === 0 && <EmptyResult text="等待图片" />}
        <div>
          {colors.map(({ rgb, population }) => {
            const hex = ColorTools.hex(rgb)
            return (
              <CopyRow key={hex} label={`复制 ${hex}`} onCopy={() => copyOne(hex)}>
                <span className={styles.swatch} style={{ background: hex }} />
                <strong className={styles.hex}>{hex}</strong>
                {population}
              </CopyRow>
            )
          })}
        </div>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
