import FlutterDashRounded from '@mui/icons-material/FlutterDashRounded'
import LocalFireDepartmentRounded from '@mui/icons-material/LocalFireDepartmentRounded'
import ScheduleRounded from '@mui/icons-material/ScheduleRounded'
import WaterDropRounded from '@mui/icons-material/WaterDropRounded'
import WaterRounded from '@mui/icons-material/WaterRounded'
import WavesRounded from '@mui/icons-material/WavesRounded'
import type { IconSource } from '@/presentation/widgets/basics/icon'
import birds from './sounds/birds.mp3'
import campfire from './sounds/campfire.mp3'
import clock from './sounds/clock.mp3'
import rain from './sounds/rain.mp3'
import stream from './sounds/stream.mp3'
import waves from './sounds/waves.mp3'

export interface Noise {
  readonly title: string
  readonly url: string
  readonly icon: IconSource
}

export const noises: readonly Noise[] = [
  { title: '雨声', url: rain, icon: WaterDropRounded },
  { title: '海浪', url: waves, icon: WavesRounded },
  { title: '溪流', url: stream, icon: WaterRounded },
  { title: '时钟', url: clock, icon: ScheduleRounded },
  { title: '篝火', url: campfire, icon: LocalFireDepartmentRounded },
  { title: '鸟鸣', url: birds, icon: FlutterDashRounded },
]
