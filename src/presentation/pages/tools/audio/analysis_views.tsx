/*
 * Shows finished audio results in three kinds of panel: the facts of a file, its waveform and its
 * loudness. Each view gets its result through SoundResultProps and only formats it, since the
 * measuring is done before it is drawn. The metadata and loudness views can also copy a JSON
 * report, built from the result and the file's name. The loudness meter places its bar and its
 * marks by the same function, so the two agree.
 */
import EqualizerRounded from '@mui/icons-material/EqualizerRounded'
import ShowChartRounded from '@mui/icons-material/ShowChartRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import { durationText } from '@/core/duration_text'
import {
  type AudioAnalysis,
  type AudioMetadata,
  analysisReport,
  report,
} from '@/domain/services/audio/audio_analysis_tools'
import type { Field } from '@/presentation/models/form'
import { useCopy } from '@/presentation/models/use_copy'
import { ToolFields } from '@/presentation/widgets/fields/tool_fields'
import { ToolSectionPanel } from '@/presentation/widgets/panels/tool_section_panel'
import { CopyButton } from '@/presentation/widgets/results/copy_button'
import { FactList } from '@/presentation/widgets/results/fact_list'
import styles from './analysis_views.module.css'
import type { SoundResultProps } from './audio_tool'
import { lineWidth, middleLine, waveformPath, waveformSize } from './waveform'

export function MetadataView({ result, sound, say }: SoundResultProps<AudioMetadata>) {
  const copy = useCopy({ say }, 'JSON 报告已复制')
  // bitRate is in bits per second and is shown in thousands: 128400 becomes 128 kbps. A missing or
  // zero bitDepth reads as compressed audio instead of a number.
  const { format, durationSeconds, sampleRate, channels, bitRate, bitDepth } = result
  return (
    <ToolSectionPanel
      title="媒体参数"
      icon={TuneRounded}
      trailing={<CopyButton label="复制 JSON 报告" onCopy={() => copy(report(result, sound.file.name))} />}
      data-result
    >
      <FactList
        facts={[
          ['格式', format],
          ['时长', durationText(durationSeconds)],
          ['采样率', `${sampleRate} Hz`],
          ['声道', String(channels)],
          ['码率', `${Math.round(bitRate / 1000)} kbps`],
          ['位深', bitDepth ? `${bitDepth} bit` : '压缩音频'],
        ]}
      />
    </ToolSectionPanel>
  )
}

/**
 * The colour comes from the form and is the stroke of the whole svg, so both paths take it and a
 * new colour needs no new measurement.
 */
export function WaveformView({ result, form }: SoundResultProps<AudioAnalysis, { color: Field<string> }>) {
  const { metadata, waveform } = result
  return (
    <ToolSectionPanel title="波形画布" icon={ShowChartRounded} data-result>
      <div>
        <svg
          className={styles.waveform}
          viewBox={`0 0 ${waveformSize.width} ${waveformSize.height}`}
          stroke={form.shown.color}
          role="img"
          aria-label="波形"
        >
          <path d={middleLine.path} opacity={middleLine.opacity} />
          <path d={waveformPath(waveform)} strokeWidth={lineWidth(waveform)} strokeLinecap="round" />
        </svg>
        <p className={styles.scale}>
          <span>0:00</span>
          <span>{durationText(metadata.durationSeconds)}</span>
        </p>
      </div>
      <ToolFields form={form} />
    </ToolSectionPanel>
  )
}

export function LoudnessView({ result, sound, say }: SoundResultProps<AudioAnalysis>) {
  const copy = useCopy({ say }, '响度报告已复制')
  // The one decimal is for display only; the copied report is built from the unrounded result.
  const { integratedLufs, peakDbfs, rmsDbfs, crestFactorDb } = result
  return (
    <ToolSectionPanel
      title="响度仪表"
      icon={EqualizerRounded}
      subtitle="LUFS 为轻量门限估算值；正式广播母带请使用 EBU R128 专业测量"
      trailing={<CopyButton label="复制 JSON 报告" onCopy={() => copy(analysisReport(result, sound.file.name))} />}
      data-result
    >
      <LoudnessMeter lufs={integratedLufs} />
      <FactList
        facts={[
          ['估算响度', `${integratedLufs.toFixed(1)} LUFS`],
          ['峰值', `${peakDbfs.toFixed(1)} dBFS`],
          ['RMS', `${rmsDbfs.toFixed(1)} dBFS`],
          ['峰均比', `${crestFactorDb.toFixed(1)} dB`],
        ]}
      />
    </ToolSectionPanel>
  )
}

/**
 * The left end of the meter and the divisor in placeOf. It has to be below zero for the bar to
 * grow with loudness: -18 gives 1 - 0.3, so 70 percent. Anything quieter, even minus infinity,
 * stays at 0, and anything above 0 LUFS at 100.
 */
const quietest = -60
/**
 * The first mark follows quietest and so stays at the left end; the others fall at 40, 70 and 100
 * percent.
 */
const marks = [quietest, -36, -18, 0]
/** How far along the meter a loudness lies, in percent. */
const placeOf = (lufs: number) => Math.min(Math.max(1 - lufs / quietest, 0), 1) * 100

/**
 * Each mark is set at its place and then moved back by the same share of its own width. The first
 * therefore begins at the left edge and the last ends at the right edge, and neither sticks out.
 */
function LoudnessMeter({ lufs }: { lufs: number }) {
  return (
    <div className={styles.meter}>
      <div className={styles.bar}>
        <div style={{ width: `${placeOf(lufs)}%` }} />
      </div>
      <strong>{lufs.toFixed(1)} LUFS</strong>
      <p className={styles.marks} aria-hidden="true">
        {marks.map((mark) => (
          <span key={mark} style={{ left: `${placeOf(mark)}%`, translate: `-${placeOf(mark)}%` }}>
            {mark}
          </span>
        ))}
      </p>
    </div>
  )
}
