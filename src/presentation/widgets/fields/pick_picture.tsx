import { ImageUploadPlaceholder } from './image_upload_placeholder'
import { PickArea, type PickAreaProps } from './pick_area'

interface PickPictureProps extends Omit<PickAreaProps, 'children'> {
  label?: string
  hint?: string
}

export function PickPicture(props: PickPictureProps) {
  const { label = '点击选择图片', hint = '支持常见图片格式 · 本地处理', ...area } = props
  return (
    <PickArea {...area}>
      <ImageUploadPlaceholder label={label} hint={hint} />
    </PickArea>
  )
}
