/*
 * Lists the devices on which the account was used, with platform, app version and last activity.
 * The list is fetched through `CloudSyncController` once on mount, and again from the header or
 * the retry button; all three share `load`. `useToolTask` holds the result, the busy flag and the
 * notice from which the page picks what to show.
 */
import CloudOffRounded from '@mui/icons-material/CloudOffRounded'
import ComputerRounded from '@mui/icons-material/ComputerRounded'
import PublicRounded from '@mui/icons-material/PublicRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import SmartphoneRounded from '@mui/icons-material/SmartphoneRounded'
import { useEffect, useEffectEvent } from 'react'
import { CloudSyncController } from '@/application/cloud_sync_controller'
import { dateTimeText, parseDateTime } from '@/core/dates'
import type { PlainObject } from '@/core/plain_object'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { Button } from '@/presentation/widgets/basics/button'
import { Spinner } from '@/presentation/widgets/basics/spinner'
import { SubPageScaffold } from '@/presentation/widgets/pages/sub_page_scaffold'
import { SoftIconBox } from '@/presentation/widgets/panels/soft_icon_box'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './devices_page.module.css'
import { SignedInOnly } from './signed_in_only'

/**
 * Keys are matched exactly, in lower case; a platform that isn't listed gets the globe.
 */
const icons = new Map([
  ['android', SmartphoneRounded],
  ['ios', SmartphoneRounded],
  ['windows', ComputerRounded],
  ['macos', ComputerRounded],
  ['linux', ComputerRounded],
])

/** Where the account has been used. */
export const DevicesPage = () => (
  <SignedInOnly title="登录设备">
    <Devices />
  </SignedInOnly>
)

function Devices() {
  const { result: devices, busy, notice, run } = useToolTask<readonly PlainObject[]>()

  const load = () => run(() => CloudSyncController.devices(), { failed: '设备列表加载失败：', onError: 'clear' })
  // `load` is a new function on every render. As a dependency it would restart the effect after
  // each render and so fetch without end; the effect event lets the effect run once per mount and
  // still call the current one.
  const loadFirst = useEffectEvent(load)
  useEffect(() => {
    loadFirst()
  }, [])

  // `devices` is undefined as long as there is no result, which is not the same as an empty list:
  // the first shows the spinner while busy, the second the text about no records. An old notice is
  // hidden during a retry.
  return (
    <SubPageScaffold
      title="登录设备"
      centeredTitle
      action={{ icon: RefreshRounded, label: '刷新设备', onTap: load }}
      empty={busy && !devices && <Spinner label="正在加载" />}
    >
      {notice && !busy && (
        <SoftPanel className={styles.message}>
          <CloudOffRounded />
          <p>{notice.text}</p>
          <Button variant="contained" onClick={load}>
            重新加载
          </Button>
        </SoftPanel>
      )}
      {devices?.length === 0 && <SoftPanel className={styles.message}>暂时没有登录设备记录</SoftPanel>}
      <ul className={styles.devices}>
        {devices?.map((device) => (
          <li key={String(device.device_id)}>
            <Device {...device} />
          </li>
        ))}
      </ul>
    </SubPageScaffold>
  )
}

/**
 * The fields arrive untyped, hence the conversions and fallbacks. A device with platform `ios` and
 * no version reads "IOS · v-" beside the phone icon.
 */
function Device({ platform, app_version, last_active_at }: PlainObject) {
  const name = String(platform ?? '未知平台')
  return (
    <SoftPanel className={styles.device}>
      <SoftIconBox icon={icons.get(name) ?? PublicRounded} size={46} />
      <div>
        <h2>
          {name.toUpperCase()} · v{String(app_version ?? '-')}
        </h2>
        <p>
          最近活跃：<time>{minuteText(last_active_at)}</time>
        </p>
      </div>
    </SoftPanel>
  )
}

/** "2024-05-01 08:30" by the clock of this device. */
function minuteText(value: unknown): string {
  // From a text like `2024-05-01T08:30:12` the T becomes a space and the first 16 characters stay,
  // which drops the seconds. A time that can't be parsed reads 未知.
  const time = parseDateTime(String(value ?? ''))
  return time ? dateTimeText(time).replace('T', ' ').slice(0, 16) : '未知'
}
