import CopyAllRounded from '@mui/icons-material/CopyAllRounded'
import PublicRounded from '@mui/icons-material/PublicRounded'
import ScheduleRounded from '@mui/icons-material/ScheduleRounded'
import { useEffect, useState } from 'react'
import { deviceZoneName, offsetText, readClock } from '@/domain/services/dates/clock'
import * as WorldClockTools from '@/domain/services/dates/world_clock_tools'
import { useCopy } from '@/presentation/models/use_copy'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyRow } from '@/presentation/widgets/results/copy_button'
import styles from './world_clock_page.module.css'

export function WorldClockPage({ tool }: ToolPageProps) {
  const now = useNow()
  const task = useToolTask<never>()
  const copyAll = useCopy(task, '全部城市时间已复制')
  const readings = WorldClockTools.readAll(now)
  const { time } = readClock(now, 'local')

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      briefNotice
      primaryLabel="复制全部时间"
      primaryIcon={CopyAllRounded}
      onPrimary={() => copyAll(readings.map(WorldClockTools.copyText).join('\n'))}
    >
      <ToolSectionPanel
        title="当前设备时间"
        icon={ScheduleRounded}
        subtitle={`设备时区 ${deviceZoneName(now)} · ${offsetText(-now.getTimezoneOffset())}`}
      >
        <p className={styles.clock}>
          <strong>{time.slice(0, 5)}</strong>
          {time.slice(6, 8)} 秒
        </p>
      </ToolSectionPanel>
      <ToolSectionPanel
        title="世界城市"
        icon={PublicRounded}
        subtitle={`${readings.length} 个城市，自动应用 IANA 夏令时规则`}
      >
        <ul className={styles.cities}>
          {readings.map((reading) => (
            <li key={reading.city.name}>
              <City reading={reading} task={task} />
            </li>
          ))}
        </ul>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

interface CityProps {
  reading: WorldClockTools.WorldClockReading
  task: Parameters<typeof useCopy>[0]
}

function City({ reading, task }: CityProps) {
  const { city, date, time, abbreviation, offsetText } = reading
  const copy = useCopy(task, `${city.name}时间已复制`)
  return (
    <CopyRow label={`复制 ${city.name} 时间`} onCopy={() => copy(WorldClockTools.copyText(reading))}>
      <span className={styles.city}>
        <strong>
          {city.name}
          <span>{time.slice(0, 5)}</span>
        </strong>
        {city.country} · {date} · {abbreviation} {offsetText}
      </span>
    </CopyRow>
  )
}

/** The current time, anew with every second of the clock. */
function useNow(): Date {
  const [now, setNow] = useState(() => new Date())
  useEffect(() => {
    const tick = setTimeout(() => setNow(new Date()), 1000 - now.getMilliseconds())
    return () => clearTimeout(tick)
  }, [now])
  return now
}
