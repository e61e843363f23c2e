export interface DnsRecordReference {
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
  { type: 'HTTPS', value: '优先级、目标与参数', description: '告诉浏览器网站支持的协议和地址，省去跳转' },
  { type: 'SVCB', value: '优先级、目标与参数', description: '声明服务的地址、协议和端口' },
  { type: 'ALIAS', value: '目标主机名', description: '在根域名上起到 CNAME 的作用，由部分服务商提供' },
  { type: 'DNAME', value: '目标域名', description: '把整个子域映射到另一个域名' },
  { type: 'DS', value: '密钥摘要', description: '在上级域名中指明 DNSSEC 密钥' },
  { type: 'DNSKEY', value: '公钥', description: '验证 DNSSEC 签名的公钥' },
  { type: 'RRSIG', value: '数字签名', description: '一组记录的 DNSSEC 签名' },
  { type: 'NSEC', value: '下一个名称', description: '证明某个名称不存在' },
  { type: 'TLSA', value: '证书摘要', description: '指定服务使用的 TLS 证书' },
  { type: 'SSHFP', value: 'SSH 公钥指纹', description: '核对 SSH 服务器的身份' },
  { type: 'NAPTR', value: '改写规则', description: '网络电话等服务的地址转换' },
  { type: 'SPF', value: '发信服务器规则', description: '已停用，现在写在 TXT 记录中' },
]
