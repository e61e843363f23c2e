import { useEffect, useState } from 'react'
import { AuthSessionController } from '@/application/auth_session_controller'
import { useIsShown } from '@/presentation/models/use_is_shown'
import { showTopNotice } from '@/presentation/widgets/dialogs/top_notice'
import { codeSent } from '../code_sent'
import { failureOf } from '../failure_of'

const secondsBetweenCodes = 60

/** The button that sends a code: its label, and what it does unless the last code is too young. */
export function useSmsCode() {
  const isShown = useIsShown()
  const [sending, setSending] = useState(false)
  const [secondsLeft, startCountdown] = useCountdown()

  const send = async (phone: string) => {
    if (sending || secondsLeft > 0) return
    setSending(true)
    const failure = await failureOf(AuthSessionController.sendSmsCode(phone))
    if (!isShown()) return
    setSending(false)
    if (!failure) startCountdown(secondsBetweenCodes)
    showTopNotice(failure ?? codeSent(), failure ? 'error' : 'info')
  }

  return { send, label: sending ? '发送中…' : secondsLeft > 0 ? `${secondsLeft}s` : '获取验证码' }
}

/** Follows the clock: timers rest while the user reads the code in another app. */
function useCountdown(): [secondsLeft: number, start: (seconds: number) => void] {
  const [countdown, setCountdown] = useState({ end: 0, secondsLeft: 0 })
  const { secondsLeft } = countdown

  // Each look at the clock brings the next one, also when it was set back meanwhile.
  useEffect(() => {
    const { end, secondsLeft } = countdown
    if (secondsLeft === 0) return
    const next = end - (secondsLeft - 1) * 1000
    const timer = setTimeout(() => setCountdown({ end, secondsLeft: remaining(end) }), next - Date.now())
    return () => clearTimeout(timer)
  }, [countdown])

  return [secondsLeft, (seconds) => setCountdown({ end: Date.now() + seconds * 1000, secondsLeft: seconds })]
}

function remaining(end: number): number {
  return Math.max(0, Math.round((end - Date.now()) / 1000))
}
