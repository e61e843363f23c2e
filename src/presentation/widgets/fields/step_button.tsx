import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { Icon, type IconSource } from '@/presentation/widgets/basics/icon'
import styles from './tool_slider.module.css'

interface StepButtonProps {
  label: string
  icon: IconSource
  disabled: boolean
  /** Goes so many steps. */
  onStep: (steps: number) => void
}

const holdMilliseconds = 400
const stepMilliseconds = 80
/** In each gear it goes ten times as far as in the one before. */
const stepsInGear = 12
const lastGear = 2

/** One step for a tap. Held, it goes on, ever faster: a finger can't find a second of an hour on a slider. */
export function StepButton({ label, icon, disabled, onStep }: StepButtonProps) {
  const [isHeld, setHeld] = useState(false)
  const hasStepped = useRef(false)
  const step = useEffectEvent(onStep)
  const goesOn = isHeld && !disabled

  useEffect(() => {
    if (!goesOn) return
    let count = 0
    const goOn = () => {
      hasStepped.current = true
      step(10 ** Math.min(lastGear, Math.floor(count++ / stepsInGear)))
      timer = setTimeout(goOn, stepMilliseconds)
    }
    let timer = setTimeout(goOn, holdMilliseconds)
    return () => clearTimeout(timer)
  }, [goesOn])

  useEffect(() => {
    if (!isHeld) return
    const release = () => setHeld(false)
    // The finger may have left the button, or be scrolling.
    const ends = ['pointerup', 'pointercancel', 'blur'] as const
    for (const end of ends) addEventListener(end, release)
    return () => {
      for (const end of ends) removeEventListener(end, release)
    }
  }, [isHeld])

  const hold = () => {
    hasStepped.current = false
    setHeld(true)
  }
  return (
    <button
      type="button"
      className={styles.step}
      aria-label={label}
      disabled={disabled}
      onPointerDown={hold}
      // A held button has done its work, but the keyboard's press is one of its own.
      onClick={({ detail }) => (detail === 0 || !hasStepped.current) && onStep(1)}
      onContextMenu={(event) => event.preventDefault()}
    >
      <Icon icon={icon} size={24} />
    </button>
  )
}
