/** In inches, on a slide of 13.33 by 7.5. */
interface Shape {
  readonly kind: 'rect' | 'ellipse'
  readonly x: number
  readonly y: number
  readonly w: number
  readonly h: number
  readonly color: string
}

export interface Look {
  readonly ground: string
  readonly ink: string
  readonly shapes: readonly Shape[]
}

export interface Design {
  readonly name: string
  readonly accent: string
  /** Of the first slide and of those that begin a section. */
  readonly cover: Look
  readonly page: Look
}

export const slideSize = { width: 13.33, height: 7.5 }

const rect = (x: number, y: number, w: number, h: number, color: string): Shape => ({ kind: 'rect', x, y, w, h, color })
const circle = (x: number, y: number, size: number, color: string): Shape => ({
  kind: 'ellipse',
  x,
  y,
  w: size,
  h: size,
  color,
})

/** Colours without "#", as the files want them. */
export const designs: Readonly<Record<string, Design>> = {
  business: {
    name: '商务深蓝',
    accent: 'C8963E',
    cover: {
      ground: '14284B',
      ink: 'FFFFFF',
      shapes: [rect(0, 0, 0.35, 7.5, 'C8963E'), rect(10.4, 0, 2.93, 7.5, '1D3763'), rect(11.9, 0, 1.43, 7.5, '29497D')],
    },
    page: {
      ground: 'FFFFFF',
      ink: '1B2A41',
      shapes: [rect(0, 0, 13.33, 0.18, '14284B'), rect(0.7, 1.42, 0.9, 0.06, 'C8963E')],
    },
  },
  fresh: {
    name: '清新绿意',
    accent: '2E8B6F',
    cover: {
      ground: 'F1F8F3',
      ink: '1F4D3F',
      shapes: [circle(9.6, -1.6, 5.6, 'CDE8D8'), circle(11.1, 4.1, 3.6, 'A5D6BE'), circle(9.5, 5.9, 1.2, 'F2C879')],
    },
    page: {
      ground: 'FBFDFB',
      ink: '26443A',
      shapes: [circle(12, -0.8, 2.2, 'DDF0E5'), rect(0, 0.62, 0.22, 0.72, '2E8B6F')],
    },
  },
  night: {
    name: '科技暗夜',
    accent: '3DD6E0',
    cover: {
      ground: '0E1122',
      ink: 'F4F7FF',
      shapes: [circle(8.9, 0.6, 6.3, '1A2148'), circle(10, 1.7, 4.1, '2C3A80'), circle(11.15, 2.85, 1.8, '3DD6E0')],
    },
    page: {
      ground: '12162B',
      ink: 'E9EDFB',
      shapes: [rect(0, 7.3, 13.33, 0.2, '2C3A80'), rect(0, 7.3, 4.2, 0.2, '3DD6E0')],
    },
  },
}
