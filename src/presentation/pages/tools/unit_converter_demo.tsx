import ArrowDropDownRounded from '@mui/icons-material/ArrowDropDownRounded'
import ChevronRightRounded from '@mui/icons-material/ChevronRightRounded'
import ScheduleRounded from '@mui/icons-material/ScheduleRounded'
import SwapVertRounded from '@mui/icons-material/SwapVertRounded'
import { Icon } from '@/presentation/widgets/basics/icon'
import { SoftPanel } from '@/presentation/widgets/panels/soft_panel'
import styles from './unit_converter_demo.module.css'

/** A picture of the converter to come, with fixed values. */
export function UnitConverterDemo() {
  return (
    <div className={styles.demo}>
      <SoftPanel padding={5} className={styles.segments}>
        <Choices labels={['长度', '重量', '面积', '温度']} selected="长度" />
      </SoftPanel>
      <div className={styles.numbers}>
        <NumberPanel label="数值" value="100" unit="厘米" />
        <span className={styles.swap}>
          <Icon icon={SwapVertRounded} size={22} />
        </span>
        <NumberPanel label="结果" value="1" unit="米" />
      </div>
      <div className={styles.units}>
        <Choices labels={['毫米', '厘米', '米', '千米']} selected="厘米" />
      </div>
      <SoftPanel className={styles.history}>
        <p>
          最近转换<span>清空</span>
        </p>
        <ul>
          {['1公里 = 1000米', '32°F = 0°C', '1亩 = 666.7㎡'].map((entry) => (
            <li key={entry}>
              <Icon icon={ScheduleRounded} size={18} />
              <span>{entry}</span>
              <Icon icon={ChevronRightRounded} size={20} />
            </li>
          ))}
        </ul>
      </SoftPanel>
    </div>
  )
}

function Choices({ labels, selected }: { labels: readonly string[]; selected: string }) {
  return labels.map((label) => (
    <span key={label} className={label === selected ? styles.selected : undefined}>
      {label}
    </span>
  ))
}

function NumberPanel({ label, value, unit }: { label: string; value: string; unit: string }) {
  return (
    <SoftPanel className={styles.number}>
      <div>
        <p>{label}</p>
        <strong>{value}</strong>
      </div>
      <span className={styles.unit}>
        {unit}
        <Icon icon={ArrowDropDownRounded} size={22} />
      </span>
    </SoftPanel>
  )
}
