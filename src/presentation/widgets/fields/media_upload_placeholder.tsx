import styles from './upload_placeholder.module.css'

const media = {
  video: {
    label: '点击选择视频',
    hint: '支持常见视频格式 · 本地处理',
    picture: 'assets/illustrations/video_upload_common.avif',
  },
  audio: {
    label: '点击选择音频',
    hint: '支持常见音频格式 · 本地处理',
    picture: 'assets/illustrations/audio_upload_common.avif',
  },
}

interface MediaUploadPlaceholderProps {
  kind: keyof typeof media
  label?: string
  /** Which files can be chosen, where that is less than usual. */
  hint?: string
}

export function MediaUploadPlaceholder({
  kind,
  label = media[kind].label,
  hint = media[kind].hint,
}: MediaUploadPlaceholderProps) {
  return (
    <div className={styles.placeholder} role="img" aria-label={label}>
      <img className={styles.media} src={media[kind].picture} alt="" />
      <span className={styles.label}>{label}</span>
      <span className={styles.hint}>{hint}</span>
    </div>
  )
}
