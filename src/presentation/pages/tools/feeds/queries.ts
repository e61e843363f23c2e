import CasinoRounded from '@mui/icons-material/CasinoRounded'
import CloudDownloadRounded from '@mui/icons-material/CloudDownloadRounded'
import ConfirmationNumberRounded from '@mui/icons-material/ConfirmationNumberRounded'
import PhoneAndroidRounded from '@mui/icons-material/PhoneAndroidRounded'
import RecyclingRounded from '@mui/icons-material/RecyclingRounded'
import RefreshRounded from '@mui/icons-material/RefreshRounded'
import SportsEsportsRounded from '@mui/icons-material/SportsEsportsRounded'
import TuneRounded from '@mui/icons-material/TuneRounded'
import VerifiedRounded from '@mui/icons-material/VerifiedRounded'
import { narrow } from '@/core/number_text'
import { phoneDigits } from '@/core/phone_number'
import { shortened } from '@/core/text'
import { heroes } from '@/data/reference/heroes'
import { gatewayAddress, outsideAddress } from '@/data/remote/online_address'
import * as LookUps from '@/domain/services/feeds/lookup_replies'
import * as Replies from '@/domain/services/feeds/query_replies'
import { choice } from '@/presentation/models/fields'
import { nothing } from '@/presentation/models/use_tool_task'
import { BloodView, BoxOfficeView, GoldView, HistoryView, IdiomView, IpView } from './lookup_views'
import { type AnyQuery, lookUp, query } from './query'
import {
  CrazyThursdayView,
  DialogueView,
  GarbageView,
  HonorPowerView,
  JokeView,
  LotteryView,
  PhonePlaceView,
  QuirkyDialogueView,
  TrademarksView,
} from './query_views'

/** The first in the game's order that goes by a part of the name. */
const heroNamed = (words: string) => heroes.find(({ name }) => name.includes(words))?.name

const conditions = { title: '查询条件', icon: TuneRounded }

const bloodTypes = { A: 'A 型', B: 'B 型', AB: 'AB 型', O: 'O 型' }

export const queries: Readonly<Record<string, AnyQuery>> = {
  'global-ip-lookup': lookUp({
    action: ['查询 IP', CloudDownloadRounded],
    title: 'IP 归属信息',
    question: {
      ...conditions,
      label: 'IPv4 地址',
      hint: '例如：59.39.210.93',
      inputMode: 'decimal',
      examples: ['8.8.8.8', '1.1.1.1'],
    },
    address: (ip) => outsideAddress(`ip/${encodeURIComponent(narrow(ip))}`),
    read: LookUps.parseIp,
    View: IpView,
  }),
  'idiom-dictionary': lookUp({
    action: ['查询成语', CloudDownloadRounded],
    title: '成语释义',
    question: { ...conditions, label: '成语', hint: '例如：望子成龙', examples: ['画龙点睛', '一鸣惊人'] },
    address: (word) => gatewayAddress('vantor/idiom', { word }),
    read: LookUps.parseIdioms,
    View: IdiomView,
  }),
  'box-office-ranking': lookUp({
    action: ['刷新票房', CloudDownloadRounded],
    title: '实时票房榜',
    address: () => outsideAddress('free/api/maoyan/'),
    read: LookUps.parseBoxOffice,
    View: BoxOfficeView,
  }),
  'gold-price-today': lookUp({
    action: ['刷新金价', CloudDownloadRounded],
    title: '黄金参考价格',
    address: () => outsideAddress('free/api/goldprice/'),
    read: LookUps.parseGoldPrices,
    View: GoldView,
  }),
  'today-in-history': lookUp({
    action: ['刷新历史事件', CloudDownloadRounded],
    title: '历史上的今天',
    address: () => outsideAddress('history/histoday/'),
    read: LookUps.parseHistoryHtml,
    View: HistoryView,
  }),
  'blood-type-inheritance': lookUp({
    action: ['查询遗传规律', CloudDownloadRounded],
    title: '子女血型范围',
    choices: {
      ...conditions,
      fields: {
        father: choice('父亲血型', bloodTypes),
        mother: choice('母亲血型', bloodTypes, { start: 'O' }),
      },
    },
    address: (_, parents) => outsideAddress('free/api/bloodtype/', parents),
    read: LookUps.parseBloodType,
    View: BloodView,
  }),

  'lottery-results': query({
    action: ['刷新开奖结果', CasinoRounded],
    choices: {
      title: '开奖大厅',
      icon: ConfirmationNumberRounded,
      subtitle: '切换彩种查看最近开奖，向下排列历史期次',
      fields: { type: choice('开奖大厅', { ssq: '双色球', dlt: '大乐透', kl8: '快乐8' }) },
      askAtOnce: true,
    },
    address: (_, { type }) => gatewayAddress('vantor/lottery', { type }),
    read: (reply, { type }) => Replies.parseLottery(reply, type),
    View: LotteryView,
  }),
  'garbage-classification': query({
    action: ['查询垃圾分类', RecyclingRounded],
    question: { title: '垃圾名称', hint: '例如：电池、纸箱、剩饭' },
    address: (word) => gatewayAddress('vantor/garbage-classification', { word }),
    read: Replies.parseGarbage,
    done: ({ length }, word) =>
      length > 0 ? '' : nothing(`未查询到「${shortened(word, 20)}」的分类信息，换个说法试试`),
    View: GarbageView,
  }),
  'trademark-search': query({
    action: ['查询商标', VerifiedRounded],
    question: { title: '商标关键词', hint: '例如：华为、小米' },
    address: (keyword) => outsideAddress('free/api/trademark/', { keyword }),
    read: Replies.parseTrademarks,
    View: TrademarksView,
  }),
  'phone-location': query({
    action: ['查询归属地', PhoneAndroidRounded],
    question: {
      title: '手机号码',
      hint: '输入11位手机号',
      subtitle: '号码只在本应用自己的服务中查询，不会发给第三方',
      inputMode: 'tel',
      fault: (phone) => (/^1\d{10}$/.test(phoneDigits(phone)) ? undefined : '请输入11位中国大陆手机号'),
    },
    address: (phone) => gatewayAddress('vantor/phone-location', { phone: phoneDigits(phone) }),
    read: Replies.parsePhoneLocation,
    View: PhonePlaceView,
  }),
  'honor-power-query': query({
    action: ['查询', SportsEsportsRounded],
    words: { busy: '正在查询', missing: '请输入搜索关键词', failed: '查询失败：' },
    clearsAll: true,
    question: {
      title: '选择英雄',
      hint: '例如：亚瑟',
      subtitle: '英雄目录为内置快照',
      fault: (name) => (heroNamed(name) ? undefined : '查询失败：本地英雄目录中未找到该英雄'),
    },
    choices: {
      title: '游戏平台',
      icon: SportsEsportsRounded,
      fields: { type: choice('游戏平台', { qq: 'QQ区', wx: '微信区' }) },
    },
    address: (name, { type }) => outsideAddress('power/hero/select.php', { hero: heroNamed(name) ?? name, type }),
    read: Replies.parseHonorPower,
    View: HonorPowerView,
  }),

  'crazy-thursday-copy': query({
    action: ['再来一条', RefreshRounded],
    address: () => outsideAddress('text/kfc'),
    read: Replies.parseCrazyThursday,
    View: CrazyThursdayView,
  }),
  'quirky-dialogue': query({
    action: ['再来一条', RefreshRounded],
    address: () => outsideAddress('free/api/jdyl/qpdh.php'),
    read: Replies.parsePlainText,
    View: QuirkyDialogueView,
  }),
  'funny-jokes': query({
    action: ['再来一条', RefreshRounded],
    address: () => outsideAddress('free/api/random/duanzi'),
    read: Replies.parsePlainText,
    View: JokeView,
  }),
  'ruozhiba-qa': query({
    action: ['再来一条', RefreshRounded],
    address: () => outsideAddress('free/api/ruozhiba/'),
    read: Replies.parseRuozhiba,
    View: DialogueView,
  }),
}
