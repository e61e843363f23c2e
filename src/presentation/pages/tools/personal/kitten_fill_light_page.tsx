import { useState } from 'react'
import { inkOn } from '@/core/color_tools'
import { adjusted, cssOf, firstLight, type Light, lightOf, presets } from '@/domain/services/personal/fill_light'
import { useAwakeScreen } from '@/presentation/models/use_awake_screen'
import { ToolAppBarActions } from '@/presentation/pages/tools/frame/tool_actions'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'
import { Button } from '@/presentation/widgets/basics/button'
import { SegmentedChoice } from '@/presentation/widgets/fields/segmented_choice'
import { ToolSlider } from '@/presentation/widgets/fields/tool_slider'
import { BackButton } from '@/presentation/widgets/pages/back_button'
import styles from './kitten_fill_light_page.module.css'

type Half = 'upper' | 'lower'

const halves = { upper: '上分屏', lower: '下分屏' }
const share = { min: 0, max: 1, step: 0.01 }
const percent = (value: number) => `${Math.round(100 * value)}%`

/** The whole screen glows, in one colour or in two. */
export function KittenFillLightPage({ tool }: ToolPageProps) {
  const [lights, setLights] = useState({
    full: firstLight('#8A2BE2'),
    upper: firstLight('#8A2BE2'),
    lower: firstLight('#A5F1F9'),
  })
  const [split, setSplit] = useState(false)
  const [half, setHalf] = useState<Half>('upper')
  const [panel, setPanel] = useState(true)
  useAwakeScreen()

  const active = split ? half : 'full'
  const light = lights[active]
  const setLight = (next: Light) => setLights({ ...lights, [active]: next })
  const togglePanel = () => setPanel(!panel)

  return (
    <div className={styles.page}>
      {split ? (
        (['upper', 'lower'] as const).map((place) => (
          <button
            key={place}
            type="button"
            className={styles.light}
            style={{ background: cssOf(lights[place]), color: inkOn(lights[place].color) }}
            aria-label={halves[place]}
            aria-pressed={half === place}
            onClick={() => setHalf(place)}
          >
            {half === place && (place === 'upper' ? '上屏' : '下屏')}
          </button>
        ))
      ) : (
        <button
          type="button"
          className={styles.light}
          style={{ background: cssOf(light) }}
          aria-label={panel ? '隐藏面板' : '显示面板'}
          onClick={togglePanel}
        />
      )}
      <header className={styles.top} style={{ color: inkOn((split ? lights.upper : light).color) }}>
        <BackButton />
        <h1 className={styles.title}>
          <button type="button" className={styles.toggle} aria-expanded={panel} onClick={togglePanel}>
            <strong>小猫补光灯</strong>
            {panel && <span>轻触隐藏面板</span>}
          </button>
        </h1>
        <ToolAppBarActions tool={tool} color="inherit" />
      </header>
      {panel && (
        <section className={styles.panel} aria-label="补光设置">
          <div className={styles.presets}>
            {presets.map(({ name, color }) => (
              <button key={name} type="button" onClick={() => setLight(lightOf(color))}>
                <i style={{ background: color }} />
                {name}
              </button>
            ))}
          </div>
          <ToolSlider
            label="饱和度"
            {...share}
            value={light.saturation}
            valueText={percent(light.saturation)}
            onChange={(saturation) => setLight(adjusted(light, { saturation }))}
          />
          <ToolSlider
            label="亮度"
            {...share}
            value={light.value}
            valueText={percent(light.value)}
            onChange={(value) => setLight(adjusted(light, { value }))}
          />
          <div className={styles.split}>
            <Button variant="outlined" onClick={() => setSplit(!split)}>
              {split ? '取消分屏' : '分屏补光'}
            </Button>
            {split && <SegmentedChoice label="分屏" options={halves} value={half} onChange={setHalf} chips />}
          </div>
          <p>仅改变当前页面发光颜色，不控制系统屏幕亮度</p>
        </section>
      )}
    </div>
  )
}
