import { hex } from '@/core/color_tools'
import type { Field } from '@/presentation/models/form'
import styles from './colour_tap_layer.module.css'
import type { PictureLayerProps } from './image_tool_page'

/** A tap on the picture takes the colour of that place. */
export function ColourTapLayer({ form, picture }: PictureLayerProps<{ readonly ground: Field<string> }>) {
  const take = (event: React.PointerEvent<HTMLDivElement>) => {
    const box = event.currentTarget.getBoundingClientRect()
    const { width, height, data } = picture.raster
    const x = Math.min(width - 1, Math.floor(((event.clientX - box.left) / box.width) * width))
    const y = Math.min(height - 1, Math.floor(((event.clientY - box.top) / box.height) * height))
    const at = 4 * (y * width + x)
    form.set('ground', hex([data[at] ?? 0, data[at + 1] ?? 0, data[at + 2] ?? 0]))
  }
  return <div className={styles.layer} onPointerUp={take} />
}
