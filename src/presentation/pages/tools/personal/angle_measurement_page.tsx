import PauseRounded from '@mui/icons-material/PauseRounded'
import PlayArrowRounded from '@mui/icons-material/PlayArrowRounded'
import StraightenRounded from '@mui/icons-material/StraightenRounded'
import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react'
import { roundHalfAway } from '@/core/number_text'
import { directionText, isLevel, slopeText, tiltOf } from '@/domain/services/personal/level'
import { readAccelerometer, type SensorFailure } from '@/platform/accelerometer_service'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { Figures } from '@/presentation/widgets/results/figures'
import styles from './angle_measurement_page.module.css'

const failures: Readonly<Record<SensorFailure, string>> = {
  unavailable: '当前设备没有可用的倾角传感器，请使用下方手动滑杆',
  refused: '点击「恢复读取」并允许访问动作与方向，即可实时测量',
}

/** A level that follows the tilt of the device. */
export function AngleMeasurementPage({ tool }: ToolPageProps) {
  const [angle, setAngle] = useState(0)
  const [live, setLive] = useState(false)
  /** Whether the angle comes from the sensor, not from the slider. */
  const [measured, setMeasured] = useState(false)
  const [status, setStatus] = useState('正在读取设备倾角传感器…')
  const stopReading = useRef(() => {})
  const level = measured && isLevel(angle)

  const start = () => {
    stopReading.current()
    stopReading.current = readAccelerometer(
      (sample) => {
        setAngle(tiltOf(sample))
        setMeasured(true)
        setLive(true)
        setStatus('实时读取中 · 移动设备观察角度变化')
      },
      (failure) => {
        setLive(false)
        setStatus(failures[failure])
      },
    )
  }
  const startFirst = useEffectEvent(start)
  useEffect(() => {
    startFirst()
    return () => stopReading.current()
  }, [])

  const pause = () => {
    stopReading.current()
    setLive(false)
    setStatus('已暂停实时读取，可拖动滑杆手动校准')
  }
  const turn = (chosen: number) => {
    setAngle(chosen)
    setMeasured(false)
  }
  const zero = () => {
    pause()
    turn(0)
  }

  return (
    <ToolPageChrome
      tool={tool}
      statusText={status}
      busy={false}
      primaryLabel={live ? '暂停读取' : '恢复读取'}
      primaryIcon={live ? PauseRounded : PlayArrowRounded}
      onPrimary={live ? pause : start}
      secondaryLabel="归零"
      onSecondary={zero}
    >
      <ToolSectionPanel
        title="数字水平仪"
        icon={StraightenRounded}
        subtitle={level ? '已水平 · 当前误差小于 0.6°' : '调整设备直到气泡进入中心区域'}
      >
        <div className={styles.dial} data-level={level} style={{ '--tool': tool.color } as CSSProperties}>
          <i className={styles.bar} style={{ rotate: `${angle}deg` }} />
          <output aria-live="off">{angle.toFixed(1)}°</output>
        </div>
        <ToolSlider
          label="角度"
          min={-180}
          max={180}
          value={angle}
          valueText={`${roundHalfAway(angle)}°`}
          onChange={turn}
        />
      </ToolSectionPanel>
      <Figures
        figures={[
          { label: '倾斜方向', value: directionText(angle) },
          { label: '坡度', value: slopeText(angle) },
        ]}
      />
    </ToolPageChrome>
  )
}
