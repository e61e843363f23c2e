import DeviceThermostatRounded from '@mui/icons-material/DeviceThermostatRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import { cityTemperatures } from '@/data/remote/weather_api'
import { useOnlineAnswer } from '@/presentation/models/use_online_answer'
import { nothing } from '@/presentation/models/use_tool_task'
import { ToolPageChrome } from '@/presentation/pages/tools/frame/tool_page_chrome'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { AnswerSource } from '@/presentation/widgets/results/answer_source'
import { EmptyResult } from '@/presentation/widgets/results/empty_result'
import { ShareBar } from '@/presentation/widgets/results/share_bar'
import { useExportedRegion } from '@/presentation/widgets/results/use_exported_region'
import styles from './china_temperature_page.module.css'

export function ChinaTemperaturePage({ tool }: ToolPageProps) {
  const task = useOnlineAnswer({
    ask: cityTemperatures,
    done: ({ readings: { length }, failure }) =>
      length > 0
        ? `已更新 ${length} 个代表城市的实况气温`
        : nothing(['气象接口暂未返回数据', failure].filter(Boolean).join('：')),
  })
  const { region, exportAs } = useExportedRegion(task, { done: '气温图已导出到' })
  const { readings = [], source } = task.result ?? {}

  return (
    <ToolPageChrome
      tool={tool}
      task={task}
      primaryLabel={task.busy ? '更新中' : '刷新气温'}
      primaryIcon={RefreshRounded}
      primaryEnabled
      onPrimary={task.load}
      secondaryLabel="导出图片"
      onSecondary={readings.length > 0 ? () => exportAs('china-temperature') : undefined}
    >
      <div ref={region} className={styles.picture}>
        <ToolSectionPanel
          title="主要城市气温分布"
          icon={DeviceThermostatRounded}
          subtitle={`${source ? `数据由 ${source.name} 聚合公开气象实况；` : ''}按温度从高到低排列`}
          data-result
        >
          {readings.length > 0 ? (
            <ul className={styles.cities}>
              {readings.map(({ city, temperature }) => (
                <li key={city}>
                  {city}
                  <ShareBar share={filledPart(temperature)} height={12} color={colorOf(temperature)} />
                  <span className={styles.temperature}>{temperature.toFixed(1)}℃</span>
                </li>
              ))}
            </ul>
          ) : (
            <EmptyResult busy={task.busy} text="暂无实况数据" />
          )}
          <AnswerSource source={source} />
        </ToolSectionPanel>
      </div>
    </ToolPageChrome>
  )
}

/** From 0 to 1: -20 ℃ is an empty bar, 50 ℃ a full one. */
function filledPart(temperature: number): number {
  return Math.min(1, Math.max(0, (temperature + 20) / 70))
}

function colorOf(temperature: number): string {
  return temperature >= 30 ? '#ff5722' : temperature >= 15 ? '#ffc107' : '#2196f3'
}
