import { X509Certificate } from 'node:crypto'
import { expect, test } from 'vitest'
import { toBase64 } from '@/core/bytes'
import { certificateText, parseX509 } from './x509'

// Made with OpenSSL: a key on a curve, names in UTF-8, valid for so long that the end has a year of four digits.
const curve = `-----BEGIN CERTIFICATE-----
MIIBvTCCAWOgAwIBAgIUd00lCEWiILDq4R7Emh0etBskxn0wCgYIKoZIzj0EAwIw
MzELMAkGA1UEBhMCQ04xDzANBgNVBAoMBua1i+ivlTETMBEGA1UEAwwKZWMuZXhh
bXBsZTAgFw0yNjEyMzAxMjU1NDlaGA8yMDgxMTAwMjEyNTU0OVowMzELMAkGA1UE
BhMCQ04xDzANBgNVBAoMBua1i+ivlTETMBEGA1UEAwwKZWMuZXhhbXBsZTBZMBMG
ByqGSM49AgEGCCqGSM49AwEHA0IABI8RzwY62EFJWPRiEUsaMVtN9WkPaWRXhW1l
DsirXACRkY179H6KPtCZCYbkWhPaaHDHh++qfSHcuKSqa37Z4NujUzBRMB0GA1Ud
DgQWBBSzFv5nlNV/Qq/D3HUlhws+uNgs8zAfBgNVHSMEGDAWgBSzFv5nlNV/Qq/D
3HUlhws+uNgs8zAPBgNVHRMBAf8EBTADAQH/MAoGCCqGSM49BAMCA0gAMEUCIQCC
kPpT6+Xrfi9w+rKJ3NYqRJG7S3CJFiAtACio1bZ0xAIgEjLHObkRQd0zsO+GNJBe
1a+0sLYG3VJAjV7PCsEeNpE=
-----END CERTIFICATE-----`

// An Ed25519 key, and names as older Windows servers write them (BMPString).
const wide = `-----BEGIN CERTIFICATE-----
MIIBBjCBuQIUN18WRCnjUFun5R/MX9T6SyvtWfowBQYDK2VwMCYxEzARBgNVBAoe
CludmmxbV3smTjIxDzANBgNVBAMeBgBiAG0AcDAeFw0yNjEyMzAxMjU1NDlaFw0y
NzAxMjkxMjU1NDlaMCYxEzARBgNVBAoeCludmmxbV3smTjIxDzANBgNVBAMeBgBi
AG0AcDAqMAUGAytlcAMhAHR4RicZjVIQGaq2LrapE3/LzAI1g+1AlPKJ+vpRa0zJ
MAUGAytlcANBAM2pK+OroLaA2FRNog9QFX6XkVh5EzV/eNuPTQ7GayRvVWfyVvMK
NZa9m+cJDOOSKpVkFkQjks7m++M0eVdFXQ8=
-----END CERTIFICATE-----`

// Good for several hosts and addresses.
const named = `-----BEGIN CERTIFICATE-----
MIIBeDCCASqgAwIBAgIUShJ7bzEohvzyjSYCXi5qwLUfIw4wBQYDK2VwMAwxCjAI
BgNVBAMMAWEwHhcNMjYxMjMxMjEzOTMxWhcNMzYxMjI4MjEzOTMxWjAMMQowCAYD
VQQDDAFhMCowBQYDK2VwAyEAph26GyJlzH1slJVZQzE4w2BBFjGh3nKohjafoDfa
j0WjgZ0wgZowHQYDVR0OBBYEFNG5g5ln7ObT/zKUDvrryb0Lphk/MB8GA1UdIwQY
MBaAFNG5g5ln7ObT/zKUDvrryb0Lphk/MA8GA1UdEwEB/wQFMAMBAf8wRwYDVR0R
BEAwPoIJYS5leGFtcGxlggsqLmEuZXhhbXBsZYcECgAAAYcQIAENuAAAAAAAAAAA
AAAAAYEMbWVAYS5leGFtcGxlMAUGAytlcANBADyFsea8IlW92NADPR7lqdxpCB04
JfNhOgqMbQKFGuhrVF+NG2gm9soLI/L9Q8EH9oyZ/vIXgWE9a6MPe2kXHgo=
-----END CERTIFICATE-----`

const read = (pem: string) => JSON.parse(parseX509(pem).file)

test.each([
  [
    curve,
    ['CN', '测试', 'ec.example'],
    ['1.2.840.10045.4.3.2', '2.5.4.6', '2.5.4.10', '2.5.4.3', '1.2.840.10045.2.1', '1.2.840.10045.3.1.7'],
  ],
  [wide, ['宝马字符串', 'bmp'], ['1.3.101.112', '2.5.4.10', '2.5.4.3']],
])('reads names, dates and identifiers as other software does', (pem, names, identifiers) => {
  const other = new X509Certificate(pem)
  expect(read(`前言\n${pem}\n${wide}`)).toEqual({
    version: 'X.509',
    notBefore: new Date(other.validFrom).toISOString(),
    notAfter: new Date(other.validTo).toISOString(),
    distinguishedNameValues: names,
    objectIdentifiers: identifiers,
    derBytes: other.raw.length,
    subjectAltNames: [],
  })
  expect(read(pem.replace(/-----.*-----/g, ''))).toEqual(read(pem))
  expect(certificateText(other.raw)).toBe(pem)
  for (const lineBreak of ['', '\\n']) expect(read(pem.replaceAll('\n', lineBreak))).toEqual(read(pem))
  expect(parseX509(`${pem}\n${wide}`).note).toBe('文本中还有 1 张证书，这里只解析第一张')
})

test('the hosts that a certificate is good for are shown', () => {
  const names = ['a.example', '*.a.example', '10.0.0.1', '2001:db8::1', 'me@a.example']
  expect(read(named).subjectAltNames).toEqual(names)
  expect(parseX509(named).text).toContain(`其他名称（SAN）：\n  ${names.join('\n  ')}\n`)
})

/** A certificate of these bytes. */
const pem = (...bytes: number[]) =>
  `-----BEGIN CERTIFICATE-----${toBase64(Uint8Array.from(bytes))}-----END CERTIFICATE-----`
const element = (tag: number, content: string | number[]) => [tag, content.length, ...Buffer.from(content as string)]

test('what is no certificate is told as far as it goes, and two digits mean a year from 1976 to 2075', () => {
  expect(read(pem(...element(0x30, element(2, [1])), 9, 9))).toEqual({
    version: 'X.509',
    notBefore: null,
    notAfter: null,
    distinguishedNameValues: [],
    objectIdentifiers: [],
    derBytes: 5,
    subjectAltNames: [],
  })
  const dates = [...element(23, '760101000000Z'), ...element(23, '491231235959Z')]
  expect(parseX509(pem(...element(0x30, [...dates, ...dates]))).text).not.toContain('已过期')
  expect(parseX509(pem(...element(0x30, [...dates.slice(0, 15), ...dates]))).text).toContain('（已过期）')
  expect(read(pem(...element(0x30, dates)))).toMatchObject({
    notBefore: '1976-01-01T00:00:00.000Z',
    notAfter: '2049-12-31T23:59:59.000Z',
  })
})

test.each([
  [curve.replaceAll('CERTIFICATE', 'PUBLIC KEY'), '请输入 PEM 格式的 X.509 证书'],
  [curve.replace('MII', 'M*I'), '证书 DER 数据无效'],
  [pem(0x30, 5, 2, 1, 1), '证书 DER 数据无效'],
  [pem(...element(0x30, [0x31, 9, 0])), '证书 DER 数据无效'],
  [pem(...element(0x30, element(23, '991301000000Z'))), '证书 DER 数据无效'],
  [pem(...element(0x30, element(6, [0x55, 0x84]))), '证书 DER 数据无效'],
  [pem(2, 1, 1), '证书 ASN.1 结构无效'],
  [pem(0x30, 0), '证书 ASN.1 结构无效'],
])('refuses what has no place in a certificate (%#)', (text, message) => {
  expect(() => parseX509(text)).toThrow(message)
})
