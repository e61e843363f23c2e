import ArrowForwardRounded from '@mui/icons-material/ArrowForwardRounded'
import CheckRounded from '@mui/icons-material/CheckRounded'
import DownloadRounded from '@mui/icons-material/DownloadRounded'
import ImageRounded from '@mui/icons-material/ImageRounded'
import PriorityHighRounded from '@mui/icons-material/PriorityHighRounded'
import { Fragment, type ReactNode } from 'react'
import styles from './live_photo_steps.module.css'
import { LiveRingIcon, LiveSpinnerRing } from './live_photo_visuals'

/** `doneMuted`: done, while a later step runs or has failed. */
export type LiveStepState = 'idle' | 'active' | 'doneMuted' | 'done' | 'error'
export type LiveSteps = readonly [picking: LiveStepState, making: LiveStepState, saving: LiveStepState]

const spinner = <LiveSpinnerRing size={21} stroke={2.2} track />
const steps: readonly { readonly label: string; readonly icon: ReactNode; readonly active: ReactNode }[] = [
  { label: '选择素材', icon: <ImageRounded />, active: <ImageRounded /> },
  { label: '生成动图', icon: <LiveRingIcon size={20} stroke={1.8} />, active: spinner },
  { label: '保存实况', icon: <DownloadRounded />, active: spinner },
]
const marks = { doneMuted: <CheckRounded />, done: <CheckRounded />, error: <PriorityHighRounded /> }

export function LivePhotoSteps({ states }: { states: LiveSteps }) {
  return (
    <ol className={styles.steps}>
      {steps.map(({ label, icon, active }, at) => {
        const state = states[at] ?? 'idle'
        return (
          <Fragment key={label}>
            {at > 0 && <ArrowForwardRounded className={styles.arrow} aria-hidden />}
            <li className={styles[state]} aria-current={state === 'active' ? 'step' : undefined}>
              <span>{state === 'idle' ? icon : state === 'active' ? active : marks[state]}</span>
              {label}
            </li>
          </Fragment>
        )
      })}
    </ol>
  )
}
