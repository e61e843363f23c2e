import DirectionsCarRounded from '@mui/icons-material/DirectionsCarRounded'
import FlagRounded from '@mui/icons-material/FlagRounded'
import LocationCityRounded from '@mui/icons-material/LocationCityRounded'
import PublicRounded from '@mui/icons-material/PublicRounded'
import { capitalNames } from '@/data/reference/capital_names'
import { countryReferenceEntries } from '@/data/reference/country_reference_data'
import { licensePlateEntries } from '@/data/reference/license_plates'
import * as CapitalListTools from '@/domain/services/dates/capital_list_tools'
import * as CountryCodeTools from '@/domain/services/dates/country_code_tools'
import * as LicensePlateTools from '@/domain/services/dates/license_plate_tools'
import * as PhoneCodeTools from '@/domain/services/dates/phone_code_tools'
import { referenceList } from '@/presentation/pages/tools/frame/reference_list'
import { ReferenceListPage } from '@/presentation/pages/tools/frame/reference_list_page'
import type { ToolPageProps } from '@/presentation/routing/tool_pages'

const capitals = CapitalListTools.withCapital(countryReferenceEntries, capitalNames)

const lists = {
  'country-code-list': referenceList<CountryCodeTools.CountryReferenceEntry>({
    search: {
      title: '查询国家简码',
      subtitle: '支持中文名称、Alpha-2、Alpha-3 和三位数字码',
      hint: '例如：中国、CN、CHN、156',
    },
    title: 'ISO 3166-1 对照表',
    icon: FlagRounded,
    subtitle: (count) => `共 ${count} 项，点击复制完整一行`,
    nothingFound: '没有匹配的国家或地区',
    columns: [
      { heading: '国家/地区', cell: ({ nameZh }) => nameZh },
      { heading: 'A2', width: '1.75rem', look: 'code', cell: ({ alpha2 }) => alpha2 },
      { heading: 'A3', width: '2.25rem', look: 'code', cell: ({ alpha3 }) => alpha3 },
      { heading: '数字', width: '2.25rem', look: 'code', cell: ({ numeric }) => numeric },
    ],
    find: (query) => CountryCodeTools.search(countryReferenceEntries, query),
    copy: (entry) => ({
      text: CountryCodeTools.copyText(entry),
      name: entry.nameZh,
      done: `${entry.nameZh} 的 ISO 代码已复制`,
    }),
    main: { toCsv: CountryCodeTools.toCsv },
  }),

  'license-plate-list': referenceList<LicensePlateTools.LicensePlateEntry>({
    search: {
      title: '查询车牌简称',
      subtitle: '支持车牌汉字、省级行政区和省会/首府',
      hint: '例如：粤、云南、成都',
    },
    title: '省级车牌简称',
    icon: DirectionsCarRounded,
    subtitle: (count) => `中国大陆 31 个省级行政区，共 ${count} 项`,
    nothingFound: '没有匹配的车牌简称',
    columns: [
      { width: '4.25rem', look: 'badge', cell: LicensePlateTools.plateText },
      { look: 'strong', cell: ({ region }) => region, note: ({ capital, city }) => city ?? `省会/首府：${capital}` },
    ],
    find: (query) => LicensePlateTools.search(licensePlateEntries, query),
    copy: (entry) => ({
      text: LicensePlateTools.copyText(entry),
      name: entry.region,
      done: `${entry.region}车牌简称已复制`,
    }),
    main: { toCsv: LicensePlateTools.toCsv },
  }),

  'phone-code-list': referenceList<CountryCodeTools.CountryReferenceEntry>({
    search: {
      title: '查询国际区号',
      subtitle: '支持中文名称、ISO 两字母代码和 + 区号',
      hint: '例如：中国、CN、+86',
    },
    title: '国家与地区',
    icon: PublicRounded,
    subtitle: (count) => `共 ${count} 项，复合区号已包含地区前缀`,
    nothingFound: '没有匹配的国家或地区',
    columns: [
      { width: '1.75rem', look: 'code', cell: ({ alpha2 }) => alpha2 },
      { cell: ({ nameZh }) => nameZh },
      { width: 'auto', look: 'code', cell: ({ dialCode }) => dialCode },
    ],
    find: (query) => PhoneCodeTools.search(countryReferenceEntries, query),
    copy: (entry) => ({
      text: PhoneCodeTools.copyText(entry),
      name: entry.dialCode,
      done: `${entry.nameZh} ${entry.dialCode} 已复制`,
    }),
    main: { choose: '选择一个地区' },
  }),

  'capital-list': referenceList<CapitalListTools.CapitalEntry>({
    search: {
      title: '查询首都',
      subtitle: '支持中文国家名、ISO 代码和首都国际名称',
      hint: '例如：中国、CN、Beijing',
    },
    title: '世界首都',
    icon: LocationCityRounded,
    subtitle: (count) => `共 ${count} 项，首都使用国际通用名称`,
    nothingFound: '没有匹配的国家或首都',
    columns: [
      { width: '1.75rem', look: 'code', cell: ({ alpha2 }) => alpha2 },
      { look: 'strong', cell: ({ nameZh }) => nameZh, note: ({ capital, capitalZh }) => `${capitalZh} · ${capital}` },
    ],
    find: (query) => CapitalListTools.search(capitals, query),
    copy: (entry) => ({
      text: CapitalListTools.copyText(entry),
      name: `${entry.nameZh} 首都`,
      done: `${entry.nameZh}首都 ${entry.capital} 已复制`,
    }),
    main: { toCsv: CapitalListTools.toCsv },
  }),
}

export function ReferencePage({ tool }: ToolPageProps) {
  return <ReferenceListPage tool={tool} lists={lists} />
}
