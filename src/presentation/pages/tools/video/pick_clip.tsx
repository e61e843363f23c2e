import { MediaUploadPlaceholder } from '@/presentation/widgets/fields/media_upload_placeholder'
import { PickArea, type PickAreaProps } from '@/presentation/widgets/fields/pick_area'

export function PickClip({ label, ...area }: Omit<PickAreaProps, 'children'> & { label?: string }) {
  return (
    <PickArea {...area}>
      <MediaUploadPlaceholder kind="video" label={label} />
    </PickArea>
  )
}
