import FlashlightOffRounded from '@mui/icons-material/FlashlightOffRounded'
import FlashlightOnRounded from '@mui/icons-material/FlashlightOnRounded'
import InfoRounded from '@mui/icons-material/InfoRounded'
import { useEffect, useEffectEvent, useState } from 'react'
import { UnsupportedError } from '@/core/errors'
import { HostError } from '@/platform/host/host_error'
import { isAvailable, setTorch } from '@/platform/torch_service'
import { useAwakeScreen } from '@/presentation/models/use_awake_screen'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Icon } from '@/presentation/widgets/basics/icon'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import styles from './flashlight_page.module.css'

/** The camera's flash as a torch, without any picture. */
export function FlashlightPage({ tool }: ToolPageProps) {
  const [on, setOn] = useState(false)
  const [busy, setBusy] = useState(false)
  const [status, setStatus] = useState('点击下方按钮开关闪光灯')
  useAwakeScreen(on)

  useEffect(() => {
    isAvailable().then((available) => available || setStatus('当前设备没有可用的闪光灯'))
  }, [])
  const putOut = useEffectEvent(() => {
    if (on) setTorch(false)
  })
  useEffect(() => () => putOut(), [])

  const toggle = async () => {
    const target = !on
    setBusy(true)
    setOn(target)
    setStatus(target ? '正在开启闪光灯' : '正在关闭闪光灯')
    try {
      await setTorch(target)
      setStatus(target ? '闪光灯已开启' : '闪光灯已关闭')
    } catch (error) {
      setOn(!target)
      const isWhole = error instanceof UnsupportedError || error instanceof HostError
      setStatus(isWhole ? error.message : '闪光灯操作失败，请重试')
    } finally {
      setBusy(false)
    }
  }

  return (
    <ToolPageChrome
      tool={tool}
      statusText={status}
      busy={busy}
      primaryLabel={on ? '关闭补光' : '开启补光'}
      primaryIcon={on ? FlashlightOffRounded : FlashlightOnRounded}
      onPrimary={toggle}
    >
      <div className={styles.torch} data-on={on} role="img" aria-label={on ? '手电筒已开启' : '手电筒已关闭'}>
        <Icon icon={FlashlightOnRounded} size={88} />
        <strong>{busy ? '处理中…' : on ? '已开启' : '已关闭'}</strong>
      </div>
      <ToolSectionPanel title="能力说明" icon={InfoRounded}>
        <p>调用系统相机闪光灯接口提供真实手电筒，无需打开摄像头预览；部分设备需相机权限，无闪光灯的设备不可用。</p>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}
