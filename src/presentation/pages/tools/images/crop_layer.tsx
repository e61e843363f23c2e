import ReactCrop from 'react-image-crop'
import 'react-image-crop/dist/ReactCrop.css'
import type { Box } from '@/core/pictures/raster'
import type { Field } from '@/presentation/models/form'
import styles from './crop_layer.module.css'
import type { PictureLayerProps } from './picture_tool'

type CropFields = { readonly box: Field<Box>; readonly shape: Field<string> }

/** For those who move them by arrow keys. */
const ariaLabels = {
  cropArea: '裁剪范围，用方向键移动',
  nwDragHandle: '左上角，用方向键移动',
  nDragHandle: '上边，用上下键移动',
  neDragHandle: '右上角，用方向键移动',
  eDragHandle: '右边，用左右键移动',
  seDragHandle: '右下角，用方向键移动',
  sDragHandle: '下边，用上下键移动',
  swDragHandle: '左下角，用方向键移动',
  wDragHandle: '左边，用左右键移动',
}

/** The part of the picture that stays, as a frame that a finger moves and resizes. */
export function CropLayer({ form, picture }: PictureLayerProps<CropFields>) {
  const { box, shape } = form.shown
  return (
    <ReactCrop
      className={styles.layer}
      ruleOfThirds
      keepSelection
      ariaLabels={ariaLabels}
      aspect={aspectOf(shape, picture.full)}
      crop={{ unit: '%', x: 100 * box.left, y: 100 * box.top, width: 100 * box.width, height: 100 * box.height }}
      onChange={(_, { x, y, width, height }) =>
        form.set('box', { left: x / 100, top: y / 100, width: width / 100, height: height / 100 })
      }
    >
      <div className={styles.room} />
    </ReactCrop>
  )
}

/** Width by height; undefined for a free shape. */
export function aspectOf(shape: string, full: { width: number; height: number }): number | undefined {
  if (shape === 'free') return undefined
  const [width = 1, height = 1] = shape === 'source' ? [full.width, full.height] : shape.split(':').map(Number)
  return width / height
}
