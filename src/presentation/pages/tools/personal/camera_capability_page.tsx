import FlipRounded from '@mui/icons-material/FlipRounded'
import ZoomInRounded from '@mui/icons-material/ZoomInRounded'
import { useState } from 'react'
import { useAwakeScreen } from '@/presentation/models/use_awake_screen'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CameraToolSurface } from '@/presentation/widgets/surfaces/camera_tool_surface'

export const MirrorPage = ({ tool }: ToolPageProps) => <CameraCapabilityPage tool={tool} mode="mirror" />
export const MagnifierPage = ({ tool }: ToolPageProps) => <CameraCapabilityPage tool={tool} mode="magnifier" />

/** The live picture of a camera, as a mirror or a magnifying glass. */
function CameraCapabilityPage({ tool, mode }: ToolPageProps & { mode: 'mirror' | 'magnifier' }) {
  const [status, setStatus] = useState('首次使用需要允许摄像头权限')
  const [mirrored, setMirrored] = useState(mode === 'mirror')
  const [zoom, setZoom] = useState(mode === 'magnifier' ? 2 : 1)
  useAwakeScreen()

  return (
    <ToolPageChrome
      tool={tool}
      statusText={status}
      primaryLabel="切换镜像"
      primaryIcon={FlipRounded}
      onPrimary={() => setMirrored(!mirrored)}
    >
      <CameraToolSurface mode={mode} zoom={zoom} mirrored={mirrored} torchEnabled={false} onStatus={setStatus} />
      {mode === 'magnifier' && (
        <ToolSectionPanel title="放大倍数" icon={ZoomInRounded}>
          <ToolSlider
            label="倍数"
            value={zoom}
            min={1}
            max={3}
            step={0.25}
            valueText={`${(Math.round(zoom * 10) / 10).toFixed(1)}×`}
            onChange={setZoom}
          />
        </ToolSectionPanel>
      )}
    </ToolPageChrome>
  )
}
