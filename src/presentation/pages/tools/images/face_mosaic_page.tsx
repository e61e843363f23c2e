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

const row = transformTool({
  mode: 'faceMosaic',
  done: '打码',
  layer: FacesLayer,
  fields: {
    /** How far the search is, from 0 to 1. */
    searching: hidden<number | undefined>(undefined),
    faces,
    style: choice('样式', { mosaic: '马赛克', plain: '纯色' }),
    blocks: onlyIf('style', 'mosaic', slider('颗粒', 8, { min: 4, max: 16 })),
  },
  // Whoever has marked faces need not wait for the others.
  prepares: ({ searching, faces }) => (faces.length === 0 ? searching : undefined),
})

export const FaceMosaicPage = ({ tool }: ToolPageProps) => <ImageToolPage tool={tool} row={row} />
