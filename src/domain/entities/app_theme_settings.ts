/** The members of every choice, in the order in which the theme page lists them. */
export const themeChoices = {
  themeMode: ['system', 'light', 'dark'],
  palette: ['warm', 'minimal', 'green', 'blue', 'purple', 'graphite'],
  textScale: ['compact', 'standard', 'relaxed'],
  radiusScale: ['small', 'standard', 'soft'],
  shadowScale: ['none', 'subtle', 'light', 'medium', 'standard', 'strong'],
  motionScale: ['reduced', 'standard'],
} as const

type Choices = typeof themeChoices

export type AppThemePalette = Choices['palette'][number]

/** The look that the user chose for the whole app. */
export type AppThemeSettings = { readonly [Choice in keyof Choices]: Choices[Choice][number] } & {
  readonly decorationsEnabled: boolean
}

const defaults: AppThemeSettings = {
  themeMode: 'light',
  palette: 'warm',
  textScale: 'standard',
  radiusScale: 'small',
  shadowScale: 'subtle',
  motionScale: 'standard',
  decorationsEnabled: true,
}

export const AppThemeSettings = {
  defaults,

  /** Settings from a stored or synchronised object: whatever it lacks or has wrong takes its default. */
  fromJson(json: Readonly<Record<string, unknown>>): AppThemeSettings {
    const chosen = Object.entries(themeChoices).map(([choice, members]) => {
      const value = members.find((member) => member === json[choice])
      return [choice, value ?? defaults[choice as keyof Choices]]
    })
    return { ...Object.fromEntries(chosen), decorationsEnabled: json.decorationsEnabled !== false }
  },
}
