import LocationOnRounded from '@mui/icons-material/LocationOnRounded'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import styles from './phone_place.module.css'

export function PhonePlace({ result }: { result: Readonly<Record<string, string>> }) {
  const { 省份: province, 城市: city, 运营商: carrier } = result
  // The newest numbers have a carrier and no place yet.
  const place = province === '-' ? '归属地暂未收录' : `${province} · ${city}`
  return (
    <ToolSectionPanel title={place} icon={LocationOnRounded} subtitle={carrier} data-result>
      <ul className={styles.chips}>
        {Object.entries(result).map(([label, value]) => (
          <li key={label}>
            {label}&ensp;{value}
          </li>
        ))}
      </ul>
    </ToolSectionPanel>
  )
}
