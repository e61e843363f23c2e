interface PortReference {
  readonly port: number
  readonly protocol: string
  readonly service: string
}

export const ports: readonly PortReference[] = [
  { port: 20, protocol: 'TCP', service: 'FTP Data' },
  { port: 21, protocol: 'TCP', service: 'FTP Control' },
  { port: 22, protocol: 'TCP', service: 'SSH' },
  { port: 25, protocol: 'TCP', service: 'SMTP' },
  { port: 53, protocol: 'TCP/UDP', service: 'DNS' },
  { port: 67, protocol: 'UDP', service: 'DHCP Server' },
  { port: 68, protocol: 'UDP', service: 'DHCP Client' },
  { port: 80, protocol: 'TCP', service: 'HTTP' },
  { port: 110, protocol: 'TCP', service: 'POP3' },
  { port: 123, protocol: 'UDP', service: 'NTP' },
  { port: 143, protocol: 'TCP', service: 'IMAP' },
  { port: 443, protocol: 'TCP', service: 'HTTPS' },
  { port: 465, protocol: 'TCP', service: 'SMTPS' },
  { port: 587, protocol: 'TCP', service: 'SMTP Submission' },
  { port: 993, protocol: 'TCP', service: 'IMAPS' },
  { port: 995, protocol: 'TCP', service: 'POP3S' },
  { port: 3306, protocol: 'TCP', service: 'MySQL' },
  { port: 5432, protocol: 'TCP', service: 'PostgreSQL' },
  { port: 6379, protocol: 'TCP', service: 'Redis' },
  { port: 27017, protocol: 'TCP', service: 'MongoDB' },
]
