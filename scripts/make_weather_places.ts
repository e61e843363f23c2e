/** Writes the table of the places whose weather is asked for: `npm run cities`. The package with the maps is large. */
import { execFileSync } from 'node:child_process'
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

interface Place {
  readonly name: string
  /** Longitude and latitude of the centre. */
  readonly cp?: readonly number[]
}

/** Those that are one city: its place is the one of its central district. */
const centres: Readonly<Record<string, string>> = {
  北京: '东城区',
  天津: '和平区',
  上海: '黄浦区',
  重庆: '渝中区',
  香港: '中西区',
  澳门: '大堂区',
}

/** The maps have no centre for these. */
const known: Readonly<Record<string, readonly number[]>> = { 台北市: [121.51, 25.04], 哈密市: [93.51, 42.83] }
/** Part of 济南 since 2019. */
const former = '莱芜市'

const provinces: Readonly<Record<string, string>> = {
  anhui: '安徽',
  aomen: '澳门',
  beijing: '北京',
  chongqing: '重庆',
  fujian: '福建',
  gansu: '甘肃',
  guangdong: '广东',
  guangxi: '广西',
  guizhou: '贵州',
  hainan: '海南',
  hebei: '河北',
  heilongjiang: '黑龙江',
  henan: '河南',
  hubei: '湖北',
  hunan: '湖南',
  jiangsu: '江苏',
  jiangxi: '江西',
  jilin: '吉林',
  liaoning: '辽宁',
  neimenggu: '内蒙古',
  ningxia: '宁夏',
  qinghai: '青海',
  shandong: '山东',
  shanghai: '上海',
  shanxi: '山西',
  shanxi1: '陕西',
  sichuan: '四川',
  taiwan: '台湾',
  tianjin: '天津',
  xianggang: '香港',
  xinjiang: '新疆',
  xizang: '西藏',
  yunnan: '云南',
  zhejiang: '浙江',
}

const peoples =
  /(?:(?:土家|布依|朝鲜|哈尼|景颇|傈僳|蒙古|柯尔克孜|哈萨克|苗|侗|藏|羌|彝|壮|傣|白|黎|回)族?)+自治(?=[州县]$)/

/** As people say it: 广州, 恩施州, 阿里地区. 那曲 has become a city since the maps were drawn. */
function shortName(name: string): string {
  return name.replace('那曲地区', '那曲市').replace(peoples, '').replace(/市$/, '')
}

const folder = mkdtempSync(join(tmpdir(), 'tessel-'))
execFileSync('npm', ['install', '--no-save', '--ignore-scripts', '--prefix', folder, 'echarts@4.9'], {
  stdio: 'inherit',
})
const maps = join(folder, 'node_modules/echarts/map/json/province')
const rows = readdirSync(maps).flatMap((file) => {
  const province = provinces[file.replace('.json', '')]
  if (!province) throw new Error(`no name for ${file}`)
  const { features } = JSON.parse(readFileSync(join(maps, file), 'utf8')) as { features: { properties: Place }[] }
  return features.flatMap(({ properties: { name, cp = known[name] } }) => {
    const centre = centres[province]
    if (!cp || name === former || (centre && name !== centre)) return []
    const [longitude = 0, latitude = 0] = cp.map((degrees) => Number(degrees.toFixed(2)))
    return [`  ['${province}', '${centre ? province : shortName(name)}', ${latitude}, ${longitude}],`]
  })
})
rmSync(folder, { recursive: true })

writeFileSync(
  'server/online/weather_places.ts',
  `// Made by \`npm run cities\` from the maps of echarts. Their licence is the one in phone_places.LICENSE.txt.

/** Province, city, latitude and longitude. */
export type Place = readonly [province: string, city: string, latitude: number, longitude: number]

export const places: readonly Place[] = [
${rows.join('\n')}
]
`,
)
