import EditRounded from '@mui/icons-material/EditRounded'
import VisibilityRounded from '@mui/icons-material/VisibilityRounded'
import { type ComponentType, type ReactNode, useState } from 'react'
import type { TextInput } from '@/presentation/models/text_input'
import { Icon } from '@/presentation/widgets/basics/icon'
import { SegmentedChoice } from './segmented_choice'
import styles from './text_views.module.css'

export type TextPreview = ComponentType<{ source: TextInput; shown: boolean }>

interface TextViewsProps {
  input: TextInput
  /** Draws the text as it is going to look. */
  preview: TextPreview
  /** The field that edits it. */
  children: ReactNode
}

const viewModes = {
  edit: (
    <>
      <Icon icon={EditRounded} size={18} />
      编辑
    </>
  ),
  preview: (
    <>
      <Icon icon={VisibilityRounded} size={18} />
      预览
    </>
  ),
}

/** A text to edit, or to look at as its readers will. */
export function TextViews({ input, preview: Preview, children }: TextViewsProps) {
  const [mode, setMode] = useState<keyof typeof viewModes>('edit')
  return (
    <>
      <SegmentedChoice label="视图" options={viewModes} value={mode} onChange={setMode} />
      <div className={styles.views}>
        <div data-shown={mode === 'edit'}>{children}</div>
        <div data-shown={mode === 'preview'}>
          <Preview source={input} shown={mode === 'preview'} />
        </div>
      </div>
    </>
  )
}
