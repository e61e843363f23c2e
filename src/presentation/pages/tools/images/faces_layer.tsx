import CloseRounded from '@mui/icons-material/CloseRounded'
import { type KeyboardEvent, useEffect, useEffectEvent, useState } from 'react'
import type { Box } from '@/core/pictures/raster'
import { surestFaces } from '@/domain/services/images/faces'
import { faceService } from '@/platform/workers/images/face_worker'
import type { Field } from '@/presentation/models/form'
import { type Place, useDrag } from '@/presentation/widgets/surfaces/use_drag'
import styles from './faces_layer.module.css'
import type { PictureLayerProps } from './picture_tool'

type FaceFields = { readonly faces: Field<readonly Box[]>; readonly searching: Field<number | undefined> }

const smallest = 0.01
const keySteps: Readonly<Record<string, Place>> = {
  ArrowLeft: { x: -0.01, y: 0 },
  ArrowRight: { x: 0.01, y: 0 },
  ArrowUp: { x: 0, y: -0.01 },
  ArrowDown: { x: 0, y: 0.01 },
}

/** Boxes over the faces of a picture. They are searched for; a tap adds what was missed. */
export function FacesLayer({ form, picture, task }: PictureLayerProps<FaceFields>) {
  const { faces } = form.shown
  const [selected, setSelected] = useState<number>()

  const change = (at: number, box: Box | undefined) =>
    form.set('faces', box ? faces.with(at, box) : faces.toSpliced(at, 1))

  const add = ({ x, y }: Place) => {
    const { width, height } = picture.full
    const side = Math.min(width, height) / 5
    const mean = (of: 'width' | 'height') => faces.reduce((sum, face) => sum + face[of], 0) / faces.length
    const size =
      faces.length > 0
        ? { width: mean('width'), height: mean('height') }
        : { width: side / width, height: side / height }
    setSelected(faces.length)
    form.set('faces', [
      ...faces,
      moved({ ...size, left: x - size.width / 2, top: y - size.height / 2 }, { x: 0, y: 0 }),
    ])
  }

  const show = useEffectEvent((found: readonly Box[]) => {
    // What the user has marked meanwhile stays as it is.
    const marked = faces.map((face) => ({ ...face, sureness: 2 }))
    const others = surestFaces([...marked, ...found.map((face) => ({ ...face, sureness: 1 }))]).slice(marked.length)
    form.fill({ faces: [...faces, ...others], searching: undefined })
    const said = found.length > 0 ? `识别到 ${found.length} 张人脸，可拖动调整` : '没有识别到人脸，请点按画面添加'
    // What was said of the picture itself had to give way to the search.
    task.say(picture.notice ? `${said}。${picture.notice}` : said, found.length > 0 ? 'info' : 'plain')
  })
  const fail = useEffectEvent(() => {
    form.set('searching', undefined)
    task.say('人脸识别未能启动，请点按画面添加', 'error')
  })
  const begin = useEffectEvent(() => {
    form.set('searching', 0)
    task.say('正在识别人脸…', 'plain')
  })
  const tell = useEffectEvent((done: number) => form.set('searching', done))

  useEffect(() => {
    const search = new AbortController()
    const { signal } = search
    begin()
    faceService
      .run('findFaces', [picture.file, (done) => !signal.aborted && tell(done)], signal)
      .then(show)
      .catch(() => signal.aborted || fail())
    return () => search.abort()
  }, [picture])

  const drag = useDrag<{ at: number; face: Box; change: typeof moved } | 'picture'>({
    begin(_, target) {
      if (target.closest('[data-remove]')) return undefined
      const at = Number(target.closest<HTMLElement>('[data-face]')?.dataset.face ?? -1)
      const face = faces[at]
      setSelected(face && at)
      if (!face) return 'picture'
      return { at, face, change: target.closest('[data-corner]') ? resized : moved }
    },
    move(held, by) {
      if (held !== 'picture') change(held.at, held.change(held.face, by))
    },
    end(held, wasTap, at) {
      if (held === 'picture' && wasTap) add(at)
    },
  })

  const pressKey = (event: KeyboardEvent, at: number, face: Box) => {
    const step = keySteps[event.key]
    if (step) change(at, (event.shiftKey ? resized : moved)(face, step))
    else if (event.key === 'Delete' || event.key === 'Backspace') change(at, undefined)
    else return
    event.preventDefault()
  }

  return (
    <div
      className={styles.layer}
      role="application"
      aria-label="点按画面添加要打码的人脸"
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the Enter key adds a box
      tabIndex={0}
      onKeyDown={({ key, target, currentTarget }) => {
        if (key === 'Enter' && target === currentTarget) add({ x: 0.5, y: 0.5 })
      }}
      {...drag}
    >
      {faces.map((face, at) => (
        <div
          // biome-ignore lint/suspicious/noArrayIndexKey: a box is known by its place in the list
          key={at}
          className={styles.face}
          data-face={at}
          data-selected={at === selected}
          style={{
            left: `${100 * face.left}%`,
            top: `${100 * face.top}%`,
            width: `${100 * face.width}%`,
            height: `${100 * face.height}%`,
          }}
        >
          <button
            type="button"
            className={styles.body}
            aria-label={`第 ${at + 1} 个框，方向键移动`}
            onFocus={() => setSelected(at)}
            onKeyDown={(event) => pressKey(event, at, face)}
          />
          <button
            type="button"
            className={styles.remove}
            data-remove
            aria-label={`删除第 ${at + 1} 个框`}
            onClick={() => change(at, undefined)}
          >
            <CloseRounded />
          </button>
          <span className={styles.corner} data-corner />
        </div>
      ))}
    </div>
  )
}

const within = (least: number, value: number, most: number) => Math.min(most, Math.max(least, value))

function moved(face: Box, { x, y }: Place): Box {
  return { ...face, left: within(0, face.left + x, 1 - face.width), top: within(0, face.top + y, 1 - face.height) }
}

function resized(face: Box, { x, y }: Place): Box {
  return {
    ...face,
    width: within(smallest, face.width + x, 1 - face.left),
    height: within(smallest, face.height + y, 1 - face.top),
  }
}
