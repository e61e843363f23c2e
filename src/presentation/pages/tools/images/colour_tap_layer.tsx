import { hex } from '@/core/color_tools'
import type { Field } from '@/presentation/models/form'
import { useDrag } from '@/presentation/widgets/surfaces/use_drag'
import styles from './colour_tap_layer.module.css'
import type { PictureLayerProps } from './picture_tool'

/** A tap on the picture takes the colour of that place. */
export function ColourTapLayer({ form, picture }: PictureLayerProps<{ readonly ground: Field<string> }>) {
  const drag = useDrag({
    begin: () => true,
    end(_, wasTap, { x, y }) {
      if (!wasTap) return
      const { width, height, data } = picture.raster
      const at = 4 * (Math.floor(y * height) * width + Math.floor(x * width))
      form.set('ground', hex([data[at] ?? 0, data[at + 1] ?? 0, data[at + 2] ?? 0]))
    },
  })
  return <div className={styles.layer} {...drag} />
}
