import type { CSSProperties } from 'react'
import type { Field } from '@/presentation/models/form'
import styles from './grid_layer.module.css'
import type { PictureLayerProps } from './picture_tool'

/** The lines along which a picture will be cut. */
export function GridLayer({
  form,
}: PictureLayerProps<{ readonly rows: Field<number>; readonly columns: Field<number> }>) {
  const { rows, columns } = form.shown
  return <div className={styles.grid} style={{ '--rows': rows, '--columns': columns } as CSSProperties} />
}
