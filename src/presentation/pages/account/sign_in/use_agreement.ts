import { useRef, useState } from 'react'

export type Agreement = ReturnType<typeof useAgreement>

/** The box by which the user agrees to the terms. Every way to sign in asks for it first. */
export function useAgreement() {
  const box = useRef<HTMLInputElement>(null)
  const [agreed, setAgreed] = useState(false)
  const [missed, setMissed] = useState(false)

  /** Whether the user has agreed. If not, the box says so itself. */
  const check = (): boolean => {
    setMissed(!agreed)
    if (!agreed) box.current?.focus()
    return agreed
  }

  const change = (agreed: boolean) => {
    setAgreed(agreed)
    setMissed(false)
  }

  return { box, agreed, change, missed, check }
}
