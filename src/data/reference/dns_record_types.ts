interface DnsRecordReference {
  readonly type: string
  readonly value: string
  readonly description: string
}

export const dnsRecordTypes: readonly DnsRecordReference[] = [
  { type: 'A', value: 'IPv4 地址', description: '将主机名映射到 IPv4 地址' },
  { type: 'AAAA', value: 'IPv6 地址', description: '将主机名映射到 IPv6 地址' },
  { type: 'CNAME', value: '规范主机名', description: '为主机名设置别名' },
  { type: 'MX', value: '优先级与邮件服务器', description: '指定域名的邮件接收服务器' },
  { type: 'TXT', value: '文本', description: '保存验证、SPF 等文本信息' },
  { type: 'NS', value: '名称服务器', description: '指定域名的权威 DNS 服务器' },
  { type: 'SOA', value: '区域授权信息', description: '描述 DNS 区域和序列号' },
  { type: 'SRV', value: '服务位置', description: '声明服务端口、权重和目标' },
  { type: 'CAA', value: '证书颁发机构', description: '限制允许签发证书的 CA' },
  { type: 'PTR', value: '主机名', description: '用于 IP 地址反向解析' },
]
