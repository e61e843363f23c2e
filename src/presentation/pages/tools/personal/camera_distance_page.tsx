import PhotoCameraRounded from '@mui/icons-material/PhotoCameraRounded'
import StraightenRounded from '@mui/icons-material/StraightenRounded'
import ViewInArRounded from '@mui/icons-material/ViewInArRounded'
import { useState } from 'react'
import { FormatError } from '@/core/errors'
import { plainNumber, roundHalfAway } from '@/core/number_text'
import { type Field, useForm } from '@/presentation/models/form'
import { useToolTask } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CameraToolSurface } from '@/presentation/widgets/surfaces/camera_tool_surface'
import styles from './camera_distance_page.module.css'

function length(label: string, start: string, half = false): Field<string, number> {
  const read = (shown: string) => {
    const value = Number(plainNumber(shown) ?? Number.NaN)
    if (!(value > 0)) throw new FormatError('请输入大于 0 的有效数值')
    return value
  }
  return { label, start, half, read, control: { kind: 'line', inputMode: 'decimal' } }
}

const calibrationFields = {
  realWidth: length('实物宽度 cm', '20', true),
  distance: length('标定距离 cm', '100', true),
  width: length('标定照片中的宽度 px', '160'),
}
const targetFields = { width: length('目标宽度 px', '80') }

const sights = { reference: '对准参照物两侧', target: '对准目标两侧' }

/** The preview counts as this wide, whatever the screen. */
const previewWidth = 360

/** Estimates how far something is from how wide the same thing looked at a known distance. */
export function CameraDistancePage({ tool }: ToolPageProps) {
  const calibration = useForm(calibrationFields)
  const target = useForm(targetFields)
  const task = useToolTask<string>()
  const [cameraOn, setCameraOn] = useState(false)
  const [ruler, setRuler] = useState(0.38)
  /** Whose field was tapped last: it takes the ruler's width. */
  const [measured, setMeasured] = useState<keyof typeof sights>('reference')

  const measureWith = (share: number) => {
    setRuler(share)
    const form = measured === 'target' ? target : calibration
    form.set('width', String(roundHalfAway(share * previewWidth)))
    task.clear()
  }
  const estimate = () => {
    const { realWidth, distance, width } = calibration.read()
    const focalLength = (width * distance) / realWidth
    return `估算距离 ${((realWidth * focalLength) / target.read().width).toFixed(1)} cm`
  }

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      statusText="单目相机标定法：先点参照物两端标定，再点目标两端测距；结果受镜头、角度和取点误差影响"
      primaryLabel="计算距离"
      primaryIcon={StraightenRounded}
      onPrimary={() => task.run(estimate, { onError: 'clear' })}
    >
      <ToolSectionPanel
        title="相机标定"
        icon={ViewInArRounded}
        subtitle="开启摄像头后，点击参照物两端并填入实际宽度与距离完成标定"
      >
        {cameraOn ? (
          <>
            <CameraToolSurface
              mode="distance"
              zoom={1}
              mirrored={false}
              torchEnabled={false}
              onStatus={task.renew}
              overlay={<MeasureOverlay ruler={ruler} sight={sights[measured]} />}
            />
            <ToolSlider
              label="标尺"
              value={ruler}
              min={0.12}
              max={0.85}
              step={0.005}
              valueText={`${roundHalfAway(ruler * 100)}%`}
              onChange={measureWith}
            />
          </>
        ) : (
          <div className={styles.closed}>
            <Button variant="outlined" startIcon={<PhotoCameraRounded />} onClick={() => setCameraOn(true)}>
              打开摄像头开始测距
            </Button>
          </div>
        )}
        <fieldset aria-label="参照物" onFocus={() => setMeasured('reference')}>
          <ToolFields form={calibration} onChange={task.clear} />
        </fieldset>
      </ToolSectionPanel>
      <ToolSectionPanel
        title="测量目标"
        icon={PhotoCameraRounded}
        subtitle="保持同一镜头倍率，输入目标在画面中的像素宽度"
      >
        <fieldset aria-label="目标" onFocus={() => setMeasured('target')}>
          <ToolFields form={target} onChange={task.clear} />
        </fieldset>
        <p className={styles.result} data-result>
          {task.result ?? '等待输入标定数据'}
        </p>
      </ToolSectionPanel>
    </ToolPageChrome>
  )
}

function MeasureOverlay({ ruler, sight }: { ruler: number; sight: string }) {
  return (
    <div className={styles.ruler} style={{ width: `${100 * ruler}%` }}>
      <span>{sight}</span>
    </div>
  )
}
