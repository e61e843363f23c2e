import { X509Certificate } from 'node:crypto'
import { existsSync, readFileSync } from 'node:fs'
import { networkInterfaces } from 'node:os'
import { join } from 'node:path'
import ipaddr from 'ipaddr.js'
import qrcodegen from 'nayuki-qr-code-generator'
import { generate } from 'selfsigned'
import { writeSafely } from './safe_files'

const day = 24 * 60 * 60_000

/** This machine's address on the home network; some networks hand out other than private ones. */
export function homeAddress(): string | undefined {
  const all = Object.values(networkInterfaces()).flatMap((addresses) => addresses ?? [])
  const outer = all.filter(({ family, internal }) => family === 'IPv4' && !internal).map(({ address }) => address)
  return outer.find((address) => ipaddr.parse(address).range() === 'private') ?? outer[0]
}

/** A certificate that is kept between starts, so that a phone which trusted it once goes on doing so. */
export async function certificateFor(address: string, dataDir: string): Promise<{ cert: string; key: string }> {
  const file = join(dataDir, 'certificate.pem')
  if (!existsSync(file) || !isValidFor(address, readFileSync(file))) {
    const made = await generate([{ name: 'commonName', value: 'Tessel' }], {
      keyType: 'ec',
      algorithm: 'sha256',
      notAfterDate: new Date(Date.now() + 800 * day), // phones refuse certificates that last longer than 825 days
      extensions: [
        { name: 'basicConstraints', cA: false },
        { name: 'extKeyUsage', serverAuth: true },
        {
          name: 'subjectAltName',
          altNames: [
            { type: 7, ip: address },
            { type: 2, value: 'localhost' },
          ],
        },
      ],
    })
    await writeSafely(file, `${made.cert}\n${made.private}`)
  }
  const pem = readFileSync(file, 'utf8')
  return { cert: pem, key: pem }
}

function isValidFor(address: string, pem: Buffer): boolean {
  try {
    const certificate = new X509Certificate(pem)
    return certificate.checkIP(address) !== undefined && Date.parse(certificate.validTo) > Date.now() + day
  } catch {
    return false
  }
}

/** Modules that stay empty around a code, so that readers find it. */
const quietZone = 4
/** Black on white whatever the terminal's own colours are. */
const [inkOnPaper, plain] = ['\x1b[30;107m', '\x1b[0m']

/** A QR code as lines of text, in which each character shows two modules, one above the other. */
export function qrCode(text: string): string {
  const code = qrcodegen.QrCode.encodeText(text, qrcodegen.QrCode.Ecc.LOW)
  const places = Array.from({ length: code.size + 2 * quietZone }, (_, at) => at - quietZone)
  const lines = places
    .filter((_, at) => at % 2 === 0)
    .map((y) => places.map((x) => ' ▀▄█'[Number(code.getModule(x, y)) + 2 * Number(code.getModule(x, y + 1))]).join(''))
  return lines.map((line) => `${inkOnPaper}${line}${plain}`).join('\n')
}
