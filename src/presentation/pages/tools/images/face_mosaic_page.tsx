import { FormatError } from '@/core/errors'
import type { Box } from '@/core/pictures/raster'
import { choice, hidden, onlyIf, slider } from '@/presentation/models/fields'
import type { Field } from '@/presentation/models/form'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { FacesLayer } from './faces_layer'
import { ImageToolPage } from './image_tool_page'
import { transformTool } from './picture_tool'

const faces: Field<readonly Box[]> = {
  ...hidden<readonly Box[]>([]),
  read(shown) {
    if (shown.length === 0) throw new FormatError('请先标出要打码的人脸')
    return shown
  },
}

/** A picture saved too early would show the faces that aren't found yet. */
const searching: Field<boolean> = {
  ...hidden(false),
  read(shown) {
    if (shown) throw new FormatError('正在识别人脸，请稍候')
    return shown
  },
}

const row = transformTool({
  mode: 'faceMosaic',
  suffix: 'mosaic',
  layer: FacesLayer,
  fields: {
    searching,
    faces,
    style: choice('样式', { mosaic: '马赛克', plain: '纯色' }),
    blocks: onlyIf('style', 'mosaic', slider('颗粒', 8, { min: 4, max: 16 })),
  },
})

export const FaceMosaicPage = ({ tool }: ToolPageProps) => <ImageToolPage tool={tool} row={row} />
