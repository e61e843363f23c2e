import { narrow } from '@/core/number_text'

export interface NamedColor {
  readonly name: string
  readonly hex: string
  /** 红粉, 橙黄 … */
  readonly family: string
}

/** Colours to start a palette with, in the order shown. */
export const namedColors: readonly NamedColor[] = [
  { name: '樱花粉', hex: '#FFB7C5', family: '红粉' },
  { name: '珊瑚红', hex: '#FF7F50', family: '红粉' },
  { name: '胭脂', hex: '#9D2933', family: '红粉' },
  { name: '桃色', hex: '#F58F98', family: '红粉' },
  { name: '薄红梅', hex: '#F391A9', family: '红粉' },
  { name: '苏芳', hex: '#973C3F', family: '红粉' },
  { name: '茜色', hex: '#B22C46', family: '红粉' },
  { name: '银朱', hex: '#AA363D', family: '红粉' },
  { name: '牡丹色', hex: '#EA66A6', family: '红粉' },
  { name: '琥珀', hex: '#FFBF00', family: '橙黄' },
  { name: '黄金', hex: '#C37E00', family: '橙黄' },
  { name: '杏黄', hex: '#FFA631', family: '橙黄' },
  { name: '橙色', hex: '#F47920', family: '橙黄' },
  { name: '柑子色', hex: '#FAA755', family: '橙黄' },
  { name: '蜜柑色', hex: '#F58220', family: '橙黄' },
  { name: '向日葵色', hex: '#FFC20E', family: '橙黄' },
  { name: '山吹色', hex: '#FCAF17', family: '橙黄' },
  { name: '栀子色', hex: '#DEA32C', family: '橙黄' },
  { name: '竹青', hex: '#789262', family: '绿青' },
  { name: '松柏绿', hex: '#21A675', family: '绿青' },
  { name: '翡翠', hex: '#3DE1AD', family: '绿青' },
  { name: '抹茶色', hex: '#B7BA6B', family: '绿青' },
  { name: '苔色', hex: '#5C7A29', family: '绿青' },
  { name: '青绿', hex: '#00AE9D', family: '绿青' },
  { name: '若竹色', hex: '#65C294', family: '绿青' },
  { name: '青磁色', hex: '#73B9A2', family: '绿青' },
  { name: '新桥色', hex: '#50B7C1', family: '绿青' },
  { name: '天青', hex: '#2F80ED', family: '蓝紫' },
  { name: '靛蓝', hex: '#065279', family: '蓝紫' },
  { name: '孔雀蓝', hex: '#00A6AC', family: '蓝紫' },
  { name: '丁香紫', hex: '#CCA4E3', family: '蓝紫' },
  { name: '葡萄紫', hex: '#4C1F59', family: '蓝紫' },
  { name: '藕荷', hex: '#E4C6D0', family: '蓝紫' },
  { name: '群青色', hex: '#4E72B8', family: '蓝紫' },
  { name: '藤紫', hex: '#9B95C9', family: '蓝紫' },
  { name: '勿忘草色', hex: '#7BBFEA', family: '蓝紫' },
  { name: '月白', hex: '#D6ECF0', family: '黑白灰' },
  { name: '黛黑', hex: '#494949', family: '黑白灰' },
  { name: '银灰', hex: '#C0C0C0', family: '黑白灰' },
  { name: '象牙色', hex: '#F2EADA', family: '黑白灰' },
  { name: '薄墨色', hex: '#74787C', family: '黑白灰' },
  { name: '黑铁', hex: '#281F1D', family: '黑白灰' },
]

/** Of a list, the colours whose name or code holds what was typed. */
export function findColors<Color extends NamedColor>(colors: readonly Color[], typed: string): Color[] {
  const searched = narrow(typed).trim().toLowerCase()
  return colors.filter(({ name, hex }) => name.includes(searched) || hex.toLowerCase().includes(searched))
}
