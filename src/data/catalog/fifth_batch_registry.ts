import type { ToolIconName, ToolItem, ToolWorkflow } from '@/domain/entities/tool_item'
import { toolItem } from './catalog_row'

/** How a tool's page hands over its result. */
type FifthBatchResultDelivery = 'clipboard' | 'file' | 'clipboardAndFile'

type FifthBatchTool = readonly [
  number: number,
  id: string,
  title: string,
  category: string,
  workflow: ToolWorkflow,
  delivery: FifthBatchResultDelivery,
  description: string,
]

// biome-ignore format: one tool a line
const plan: readonly FifthBatchTool[] = [
  [201, 'jsonpath-query', 'JSONPath 查询器', '开发工具', 'extractor', 'clipboardAndFile', '使用 JSONPath 查询和提取 JSON 节点'],
  [202, 'json-schema-validator', 'JSON Schema 校验器', '开发工具', 'analyzer', 'clipboardAndFile', '根据 JSON Schema 校验数据结构和字段约束'],
  [203, 'yaml-formatter', 'YAML 格式化与校验', '开发工具', 'editor', 'clipboardAndFile', '格式化、压缩并校验 YAML 文档'],
  [204, 'toml-json-converter', 'TOML 与 JSON 互转', '开发工具', 'converter', 'clipboardAndFile', '在 TOML 配置和 JSON 数据之间双向转换'],
  [205, 'ini-json-converter', 'INI 与 JSON 互转', '开发工具', 'converter', 'clipboardAndFile', '解析 INI 节和键值并与 JSON 双向转换'],
  [206, 'http-header-parser', 'HTTP Header 解析器', '开发工具', 'analyzer', 'clipboardAndFile', '解析请求行、状态行和 HTTP 头字段'],
  [207, 'curl-command-parser', 'cURL 命令解析器', '开发工具', 'analyzer', 'clipboardAndFile', '提取 cURL 命令的方法、地址、请求头和正文'],
  [208, 'url-structure-analyzer', 'URL 结构分析器', '开发工具', 'analyzer', 'clipboardAndFile', '分解 URL 的协议、主机、端口、路径和参数'],
  [209, 'base32-codec', 'Base32 编码解码', '编码工具', 'converter', 'clipboard', '按 RFC 4648 编码和解码 UTF-8 文本'],
  [210, 'base58-codec', 'Base58 编码解码', '编码工具', 'converter', 'clipboard', '使用 Bitcoin 字符表进行 Base58 编码解码'],
  [211, 'hex-text-codec', 'Hex 文本编码解码', '编码工具', 'converter', 'clipboard', '在 UTF-8 文本、字节和十六进制之间转换'],
  [212, 'hmac-generator', 'HMAC 摘要生成器', '加密工具', 'generator', 'clipboard', '使用密钥生成 SHA-256 或 SHA-512 HMAC'],
  [213, 'ipv4-subnet-calculator', 'IPv4 子网计算器', '开发工具', 'analyzer', 'clipboard', '计算网络、广播、掩码和可用主机范围'],
  [214, 'ipv6-subnet-calculator', 'IPv6 子网计算器', '开发工具', 'analyzer', 'clipboard', '展开 IPv6 地址并计算前缀和地址范围'],
  [215, 'cidr-range-calculator', 'CIDR 地址范围计算', '开发工具', 'analyzer', 'clipboard', '计算 CIDR 起止地址、数量和网络信息'],
  [216, 'ip-binary-analyzer', 'IP 二进制分析器', '开发工具', 'analyzer', 'clipboard', '显示 IP 地址的二进制与十六进制结构'],
  [217, 'port-reference', '常用端口查询', '查询工具', 'analyzer', 'clipboard', '离线查询常见 TCP 和 UDP 端口用途'],
  [218, 'dns-record-reference', 'DNS 记录类型手册', '查询工具', 'analyzer', 'clipboard', '离线查询常见 DNS 记录类型和用途'],
  [219, 'http-auth-header-generator', 'HTTP 认证头生成器', '开发工具', 'generator', 'clipboard', '生成 Basic、Bearer 和 API Key 认证头'],
  [220, 'password-strength-analyzer', '密码强度分析器', '加密工具', 'analyzer', 'clipboard', '评估密码熵值、字符空间和风险项'],
  [221, 'totp-generator', 'TOTP 动态验证码', '加密工具', 'generator', 'clipboard', '按 RFC 6238 本地生成和校验动态验证码'],
  [222, 'x509-certificate-parser', 'X.509 证书解析器', '开发工具', 'analyzer', 'clipboardAndFile', '本地解析 PEM 证书主体、签发者和有效期'],
  [223, 'file-signature-identifier', '文件类型识别', '实用工具', 'analyzer', 'clipboard', '根据文件头魔数识别文件真实格式'],
  [224, 'file-info-viewer', '文件信息查看器', '实用工具', 'analyzer', 'clipboardAndFile', '查看文件名称、大小、扩展名和 MIME 信息'],
  [225, 'text-encoding-detector', '文本编码检测器', '文本工具', 'analyzer', 'clipboard', '检测 UTF-8、UTF-16、GBK 等常见文本编码'],
  [226, 'line-ending-converter', '换行符转换器', '文本工具', 'converter', 'clipboardAndFile', '在 CRLF、LF 和 CR 换行格式之间转换'],
  [227, 'csv-delimiter-detector', 'CSV 分隔符检测器', '表格工具', 'analyzer', 'clipboard', '分析并识别 CSV、TSV 等表格分隔符'],
  [228, 'csv-column-filter', 'CSV 列筛选器', '表格工具', 'editor', 'clipboardAndFile', '选择、重排和重命名 CSV 数据列'],
  [229, 'csv-deduplicator', 'CSV 数据去重', '表格工具', 'editor', 'clipboardAndFile', '按整行或指定列删除重复 CSV 记录'],
  [230, 'json-lines-converter', 'JSON Lines 转换器', '开发工具', 'converter', 'clipboardAndFile', '在 JSONL 和 JSON 数组之间双向转换'],
  [231, 'csv-split-merge', 'CSV 拆分与合并', '表格工具', 'editor', 'file', '按数据行拆分 CSV 或合并多个 CSV 文件'],
  [232, 'zip-content-viewer', 'ZIP 内容预览器', '实用工具', 'analyzer', 'clipboardAndFile', '不解压查看 ZIP 目录、大小和压缩率'],
  [233, 'scientific-calculator', '科学计算器', '计算工具', 'custom', 'clipboard', '计算三角函数、对数、幂和数学常量'],
  [234, 'fraction-calculator', '分数计算器', '计算工具', 'custom', 'clipboard', '执行分数四则运算并自动约分'],
  [235, 'prime-factor-calculator', '质数与因数分解', '计算工具', 'analyzer', 'clipboard', '判断质数并执行质因数分解'],
  [236, 'gcd-lcm-calculator', '最大公约数与最小公倍数', '计算工具', 'custom', 'clipboard', '计算多个整数的最大公约数和最小公倍数'],
  [237, 'permutation-combination-calculator', '排列组合计算器', '计算工具', 'custom', 'clipboard', '计算阶乘、排列数和组合数'],
  [238, 'quadratic-equation-calculator', '一元二次方程计算器', '计算工具', 'custom', 'clipboard', '计算判别式以及实数或复数根'],
  [239, 'matrix-calculator', '矩阵计算器', '计算工具', 'custom', 'clipboardAndFile', '执行矩阵加减乘、转置、行列式和求逆'],
  [240, 'compound-interest-calculator', '复利计算器', '计算工具', 'analyzer', 'clipboardAndFile', '计算本金、定投、复利收益和逐期明细'],
  [241, 'discount-profit-calculator', '折扣与利润计算器', '计算工具', 'custom', 'clipboard', '计算折扣价、毛利率、加价率和税费'],
  [242, 'bill-tip-splitter', 'AA 分账与小费计算器', '生活工具', 'custom', 'clipboard', '按人数分摊账单、小费并控制舍入方式'],
  [243, 'text-shadow-generator', 'CSS 文字阴影生成器', '设计工具', 'generator', 'clipboardAndFile', '可视化生成单层或多层文字阴影 CSS'],
  [244, 'css-transform-generator', 'CSS Transform 生成器', '设计工具', 'generator', 'clipboardAndFile', '可视化组合位移、旋转、缩放和倾斜'],
  [245, 'clip-path-generator', 'CSS Clip-path 生成器', '设计工具', 'generator', 'clipboardAndFile', '编辑多边形节点并生成 clip-path CSS'],
  [246, 'css-animation-generator', 'CSS 动画生成器', '设计工具', 'generator', 'clipboardAndFile', '配置关键帧、时长、缓动和循环并实时预览'],
  [247, 'type-scale-generator', '字体比例生成器', '设计工具', 'generator', 'clipboardAndFile', '按基准字号和比例生成模块化字体体系'],
  [248, 'spacing-scale-generator', '间距体系生成器', '设计工具', 'generator', 'clipboardAndFile', '生成可复用的间距令牌和 CSS 变量'],
  [249, 'noise-texture-generator', '噪点纹理生成器', '设计工具', 'generator', 'file', '本地生成可平铺噪点纹理 PNG'],
  [250, 'image-exif-tool', '图片 EXIF 查看与清除', '设计工具', 'editor', 'clipboardAndFile', '查看图片元数据并导出不含 EXIF 的副本'],
]

const colors = ['#287a68', '#377dce', '#b27616', '#b64d5b', '#7657c8', '#39748b'] as const

const iconsUpTo: readonly (readonly [lastNumber: number, icon: ToolIconName])[] = [
  [212, 'code_rounded'],
  [222, 'security_rounded'],
  [232, 'folder_open_rounded'],
  [242, 'calculate_rounded'],
  [248, 'design_services_rounded'],
  [249, 'grain_rounded'],
]

function fifthBatchItem([number, id, title, category, workflow, , description]: FifthBatchTool): ToolItem {
  const color = colors[(number - 201) % colors.length] ?? colors[0]
  const icon = iconsUpTo.find(([lastNumber]) => number <= lastNumber)?.[1] ?? 'photo_library_rounded'
  const keywords = [title, category, ...description.split('、', 2)]
  return toolItem([id, title, category, 5, workflow, icon, color, description, keywords])
}

export const all: readonly ToolItem[] = plan.map(fifthBatchItem)
