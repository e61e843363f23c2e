import sharp from 'sharp'
import { type Design, type Look, slideSize } from './designs'

const { width, height } = slideSize

/** A small picture of a design: its first slide, with one of the others before it. */
export async function drawDesign({ accent, cover, page }: Design): Promise<Uint8Array<ArrayBuffer>> {
  const bar = (x: number, y: number, w: number, h: number, color: string, opacity = 1) =>
    `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${h / 2}" fill="#${color}" opacity="${opacity}"/>`
  const first = ground(cover) + bar(1, 2.2, 6, 0.75, cover.ink) + bar(1, 3.3, 3.6, 0.3, accent)
  const lines = [2, 3, 4, 5].map((y) => bar(0.9, y, 8 - (y % 3) * 1.5, 0.3, page.ink, 0.45)).join('')
  const other = ground(page) + bar(0.7, 0.65, 5, 0.55, page.ink) + lines
  const view = `viewBox="0 0 ${width} ${height}"`
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" ${view} width="640" height="360">${first}
<svg ${view} x="7" y="3.9" width="5.7" height="3.2">${other}</svg></svg>`
  return new Uint8Array(await sharp(Buffer.from(drawing)).png().toBuffer())
}

function ground({ ground, shapes }: Look): string {
  const drawn = shapes.map(({ kind, x, y, w, h, color }) =>
    kind === 'rect'
      ? `<rect x="${x}" y="${y}" width="${w}" height="${h}" fill="#${color}"/>`
      : `<ellipse cx="${x + w / 2}" cy="${y + h / 2}" rx="${w / 2}" ry="${h / 2}" fill="#${color}"/>`,
  )
  return `<rect width="${width}" height="${height}" fill="#${ground}"/>${drawn.join('')}`
}
