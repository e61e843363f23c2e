import {
  add,
  between,
  chance,
  filtered,
  mixed,
  pinkNoise,
  ratioBetween,
  type Samples,
  seconds,
  shaped,
  silence,
  wandering,
  whiteNoise,
  withEcho,
} from './loop'

/** Thousands of drops near by over the rush of all the others. */
function rain(): Samples {
  const drops = silence()
  for (let drop = 0; drop < 500 * seconds; drop++) {
    const pitch = ratioBetween(1200, 7000)
    const decay = ratioBetween(0.0008, 0.005)
    const loudness = Math.min(chance() ** -0.45, 6) * (1500 / pitch) ** 0.4
    add(
      drops,
      between(0, seconds),
      decay * 6,
      (time) => loudness * Math.exp(-time / decay) * Math.sin(2 * Math.PI * pitch * time),
    )
  }
  const rush = filtered(filtered(pinkNoise(), 'highpass', 350), 'lowpass', 9000)
  const ground = filtered(pinkNoise(), 'lowpass', 350)
  const gusts = wandering(0.05, 0.4)
  return shaped(mixed([rush, 1], [ground, 0.25], [drops, 0.16]), (time) => 1 + 0.13 * gusts(time))
}

/** Two waves: each swells, breaks, and runs back over the sand as foam. */
function waves(): Samples {
  const crests = [
    { at: 3.6, strength: 1 },
    { at: 13.2, strength: 0.8 },
  ]
  /** Rises before the wave breaks and falls afterwards, `late` seconds after the crest. */
  const swell = (rise: number, fall: number, late: number) => (time: number) =>
    crests.reduce((sum, { at, strength }) => {
      const passed = ((time - at - late + seconds * 1.5) % seconds) - seconds / 2
      return sum + strength * (passed < 0 ? Math.exp(-((passed / rise) ** 2)) : Math.exp(-((passed / fall) ** 1.4)))
    }, 0)
  const noise = pinkNoise()
  const surge = shaped(filtered(filtered(noise, 'highpass', 110), 'lowpass', 380), swell(2.6, 2.4, -0.4))
  const breaker = shaped(filtered(filtered(noise, 'highpass', 200), 'lowpass', 1600), swell(1.1, 1.9, 0))
  const hiss = filtered(filtered(whiteNoise(), 'highpass', 1500, 0.5), 'lowpass', 6500, 0.5)
  const bubbling = wandering(2, 9)
  const foam = shaped(shaped(hiss, swell(0.8, 3.4, 0.7)), (time) => 1 + 0.25 * bubbling(time))
  const sea = filtered(filtered(pinkNoise(), 'highpass', 110), 'lowpass', 900)
  return mixed([surge, 1], [breaker, 1.5], [foam, 0.34], [sea, 0.16])
}

/** A brook sounds through its air bubbles: each rings at a pitch of its size, which rises while it nears the surface. */
function stream(): Samples {
  const bubbles = silence()
  for (let bubble = 0; bubble < 260 * seconds; bubble++) {
    const radius = ratioBetween(0.0007, 0.006)
    const pitch = 3 / radius
    const damping = 0.13 / radius + 0.0072 * radius ** -1.5
    const rise = 0.1 * damping * chance() ** 2
    const loudness = (radius / 0.006) ** 0.1 * chance() ** 3
    add(bubbles, between(0, seconds), 7 / damping, (time) => {
      const attack = Math.min(time * pitch, 1)
      return (
        loudness * attack * Math.exp(-damping * time) * Math.sin(2 * Math.PI * pitch * time * (1 + (rise * time) / 2))
      )
    })
  }
  const rush = filtered(filtered(pinkNoise(), 'highpass', 300), 'lowpass', 4500)
  const ripples = wandering(0.2, 3)
  return mixed([bubbles, 1], [shaped(rush, (time) => 1 + 0.3 * ripples(time)), 0.4])
}

/** A pendulum clock: the wheel's tooth falls onto the anchor and bounces, and the wooden case answers. */
function clock(): Samples {
  const ticks = silence()
  const strike = (start: number, loudness: number, pitch: number) => {
    const modes = [
      [2350, 0.007, 1],
      [3900, 0.005, 0.8],
      [6100, 0.003, 0.5],
      [1180, 0.012, 0.45],
      [410, 0.03, 0.5],
      [235, 0.045, 0.35],
    ] as const
    for (const [frequency, decay, share] of modes) {
      add(
        ticks,
        start,
        decay * 8,
        (time) => loudness * share * Math.exp(-time / decay) * Math.sin(2 * Math.PI * frequency * pitch * time),
      )
    }
  }
  for (let second = 0; second < seconds; second++) {
    const isTock = second % 2 === 1
    const pitch = isTock ? 0.86 : 1
    const loudness = between(0.92, 1)
    strike(second + 0.3, loudness, pitch)
    strike(second + 0.3 + (isTock ? 0.019 : 0.014), loudness * 0.45, pitch * 1.07)
  }
  return mixed([withEcho(ticks, 0.35, 0.25), 1], [filtered(pinkNoise(), 'lowpass', 500), 0.002])
}

/** Flames flutter low, wood hisses, and now and then a piece cracks, mostly several times in a row. */
function campfire(): Samples {
  const cracks = silence()
  const crack = (start: number, loudness: number) => {
    const pitch = ratioBetween(900, 5500)
    const decay = ratioBetween(0.0006, 0.006) * (1 + loudness)
    add(
      cracks,
      start,
      decay * 7,
      (time) => loudness * Math.exp(-time / decay) * (0.6 * Math.sin(2 * Math.PI * pitch * time) + between(-0.7, 0.7)),
    )
  }
  for (let group = 0; group < 7 * seconds; group++) {
    const start = between(0, seconds)
    const loudness = Math.min(0.06 * chance() ** -0.75, 1)
    const count = Math.ceil(chance() ** 3 * 9)
    for (let each = 0; each < count; each++) crack(start + each * between(0.004, 0.05), loudness * between(0.3, 1))
  }
  const flutter = wandering(3, 11)
  const draught = wandering(0.1, 0.8)
  const flames = shaped(
    filtered(filtered(pinkNoise(), 'highpass', 100), 'lowpass', 450),
    (time) => (1 + 0.5 * flutter(time)) * (1 + 0.5 * draught(time)),
  )
  const sizzle = shaped(filtered(whiteNoise(), 'bandpass', 4200, 0.6), (time) => (1 + draught(time + 3)) ** 2)
  return mixed([withEcho(cracks, 0.2, 0.12), 0.9], [flames, 0.3], [sizzle, 0.012])
}

interface Song {
  /** Pitch of each note at its beginning, middle and end, in Hz; its length and the pause after it, in seconds. */
  readonly notes: readonly (readonly [number, number, number, number, number])[]
  readonly times: readonly (readonly [at: number, loudness: number])[]
  /** How much its pitch trembles, and how often in a second. */
  readonly trill?: readonly [number, number]
}

/** Some birds of the wood, near and far, over leaves in the wind. */
function birds(): Samples {
  const repeated = <Note>(note: Note, count: number) => Array.from({ length: count }, () => note)
  const songs: readonly Song[] = [
    // Two falling whistles, the second one lower.
    {
      notes: [
        [4300, 4200, 4050, 0.3, 0.09],
        [3500, 3450, 3350, 0.42, 0],
      ],
      times: [
        [1.2, 0.5],
        [11.4, 0.5],
      ],
    },
    // A row of quick chirps.
    {
      notes: repeated([3200, 5400, 4100, 0.045, 0.05] as const, 9),
      times: [
        [5.2, 0.3],
        [16.1, 0.34],
      ],
    },
    // A warbled phrase.
    {
      notes: [
        [2300, 2900, 2600, 0.16, 0.04],
        [3100, 2700, 2200, 0.2, 0.05],
        [2500, 3400, 3300, 0.13, 0.03],
        [3900, 3000, 2400, 0.24, 0],
      ],
      times: [
        [7.6, 0.5],
        [18.2, 0.5],
      ],
      trill: [0.03, 24],
    },
    // Thin calls from far away.
    {
      notes: repeated([6300, 6800, 6100, 0.07, 0.12] as const, 3),
      times: [
        [0.3, 0.1],
        [10.7, 0.12],
        [15, 0.1],
      ],
    },
  ]
  const song = silence()
  for (const { notes, times, trill: [depth, speed] = [0, 0] } of songs) {
    for (const [at, loudness] of times) {
      let start = at
      const tune = between(0.97, 1.03)
      for (const [from, through, to, length, pause] of notes) {
        let phase = 0
        let last = 0
        add(song, start, length, (time) => {
          const share = time / length
          const pitch =
            from * (1 - share) * (1 - 2 * share) + through * 4 * share * (1 - share) + to * share * (2 * share - 1)
          phase += 2 * Math.PI * pitch * tune * (1 + depth * Math.sin(2 * Math.PI * speed * time)) * (time - last)
          last = time
          return loudness * Math.sin(Math.PI * share) ** 0.7 * (Math.sin(phase) + 0.08 * Math.sin(2 * phase))
        })
        start += length + pause
      }
    }
  }
  const wind = wandering(0.05, 0.5)
  const leaves = shaped(
    filtered(filtered(pinkNoise(), 'highpass', 250), 'lowpass', 2500),
    (time) => 1 + 0.6 * wind(time),
  )
  return mixed([withEcho(song, 0.5, 0.9), 0.8], [leaves, 0.035])
}

/** Each with its average level: what is heard now and then must not drown what always sounds. */
export const loops = [
  ['rain', rain, 0.065],
  ['waves', waves, 0.07],
  ['stream', stream, 0.08],
  ['clock', clock, 0.05],
  ['campfire', campfire, 0.08],
  ['birds', birds, 0.035],
] as const

/** A hollow block of wood, struck with a padded stick. It is half a second long and begins at once. */
export function woodenFish(): Samples {
  const knock = silence()
  const modes = [
    [520, 0.05, 1],
    [790, 0.03, 0.35],
    [1340, 0.018, 0.3],
    [2210, 0.009, 0.16],
    [3600, 0.005, 0.08],
  ] as const
  for (const [frequency, decay, share] of modes) {
    add(knock, 0, 0.5, (time) => {
      // The cavity gives way to the blow: the pitch falls a little at once.
      const turns = frequency * (time + 0.0008 * (1 - Math.exp(-time / 0.012)))
      return share * Math.exp(-time / decay) * Math.sin(2 * Math.PI * turns)
    })
  }
  add(knock, 0, 0.01, (time) => 0.35 * Math.exp(-time / 0.0015) * between(-1, 1))
  return filtered(withEcho(knock, 0.12, 0.3), 'lowpass', 6000)
}
