import SlideshowRounded from '@mui/icons-material/SlideshowRounded'
import { templatePicture } from '@/data/remote/presentation_api'
import type { Template } from '@/domain/services/online/presentations'
import { RemotePicture } from '@/presentation/widgets/basics/remote_picture'
import styles from './template_strip.module.css'

interface TemplateStripProps {
  templates: readonly Template[]
  chosen: number
  onChoose: (index: number) => void
}

export function TemplateStrip({ templates, chosen, onChoose }: TemplateStripProps) {
  return (
    <div className={styles.strip}>
      {templates.map((template, index) => (
        <button key={template.id} type="button" aria-pressed={index === chosen} onClick={() => onChoose(index)}>
          <RemotePicture address={templatePicture(template)} broken={SlideshowRounded} />
          <span>{template.name}</span>
        </button>
      ))}
    </div>
  )
}
