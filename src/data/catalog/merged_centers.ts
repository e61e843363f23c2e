import type { CatalogRow } from './catalog_row'

/** The entries that stand for whole families of small tools; `mergedToolGroups` names their members. */
// biome-ignore format: one tool a line
export const mergedCenters: readonly CatalogRow[] = [
  ['unit-conversion-center', '单位换算中心', '单位换算', 10, 'custom', 'swap_horiz_rounded', '#287f78', '15 种常用物理量与数据单位换算', ['单位换算', '长度', '重量', '温度', '面积', '体积']],
  ['qr-generator-center', '二维码生成中心', '开发与编码', 10, 'custom', 'qr_code_2_rounded', '#287d92', '普通与高级二维码生成模式', ['二维码', 'QR', '生成']],
  ['image-color-picker-center', '图片取色中心', '图片处理', 10, 'custom', 'colorize_rounded', '#9a5d9e', '从图片提取像素颜色与调色信息', ['图片取色', '颜色', '吸管']],
  ['english-text-center', '英文文本转换中心', '文本处理', 10, 'custom', 'text_fields_rounded', '#476fa3', '大小写及英文文本格式批量转换', ['英文', '大小写', '文本转换']],
  ['text-line-center', '文本行处理中心', '文本处理', 10, 'custom', 'format_line_spacing_rounded', '#4b7f68', '排序、去重、清理、反转与行装饰', ['文本行', '排序', '去重', '前后缀', '空行']],
  ['base-codec-center', 'Base 编码中心', '开发与编码', 10, 'custom', 'code_rounded', '#6f65a5', 'Base32、Base58、Base64、Hex、Unicode 与二进制', ['Base64', 'Base32', 'Base58', 'Hex', 'Unicode', '二进制']],
  ['hash-digest-center', '哈希摘要中心', '安全加密', 10, 'custom', 'fingerprint_rounded', '#8f6149', 'MD5、SHA、HMAC 与文件哈希校验', ['哈希', 'MD5', 'SHA', 'HMAC', '文件校验']],
  ['url-analysis-center', 'URL 分析中心', '开发与编码', 10, 'custom', 'link_rounded', '#397a9b', 'URL 编解码、结构、参数及链接提取', ['URL', '链接', '参数', '编解码']],
  ['ip-subnet-center', 'IP 与子网中心', '开发与编码', 10, 'custom', 'lan_rounded', '#397d73', 'IPv4、IPv6、CIDR 与二进制地址分析', ['IP', 'IPv4', 'IPv6', 'CIDR', '子网']],
  ['regex-center', '正则表达式中心', '开发与编码', 10, 'custom', 'data_object_rounded', '#a4633b', '正则表达式测试与常用规则参考', ['正则', 'Regex', '表达式']],
  ['user-agent-center', 'User Agent 工具', '开发与编码', 10, 'custom', 'devices_rounded', '#596f96', '浏览器 UA 解析与生成', ['User Agent', 'UA', '浏览器']],
  ['csv-center', 'CSV 处理中心', '效率办公', 10, 'custom', 'table_chart_rounded', '#3d8060', '检测、筛选、去重、拆分与合并 CSV', ['CSV', '表格', '去重', '拆分', '合并']],
]
