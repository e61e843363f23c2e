import { type AnswerSource, olderSource } from '@/core/answer_source'
import { failureText } from '@/core/errors'
import {
  type CityTemperature,
  mappedCities,
  readTemperature,
  warmestFirst,
} from '@/domain/services/feeds/city_temperatures'
import { readWeatherRanking, type WeatherRanking } from '@/domain/services/feeds/weather_ranking'
import { HttpError } from '@/platform/http/exchange'
import * as RemoteTextClient from '@/platform/http/remote_text_client'
import { gatewayAddress, outsideAddress } from './online_address'

export interface CityTemperatures {
  readonly readings: readonly CityTemperature[]
  /** Of the oldest reading. */
  readonly source: AnswerSource | undefined
  /** Why the last city that is missing has none. */
  readonly failure?: string
}

/** The temperatures of the cities that answer, one after another. */
export async function cityTemperatures(signal: AbortSignal): Promise<CityTemperatures> {
  const readings: CityTemperature[] = []
  let oldest: AnswerSource | undefined
  let failure: string | undefined
  for (const city of mappedCities) {
    const address = outsideAddress('board/api/v1/misc/weather', { city })
    try {
      const { text, source } = await RemoteTextClient.getWithSource(address, { signal, timeout: 8000 })
      readings.push({ city, temperature: readTemperature(text) })
      oldest = olderSource(oldest, source)
    } catch (error) {
      if (signal.aborted) throw error
      failure = failureText(error)
      // Nobody answers, or we ask too much: the other cities would say the same.
      if (error instanceof HttpError && (error.status === 429 || error.status > 500)) break
    }
  }
  return { readings: warmestFirst(readings), source: oldest, failure }
}

export type WeatherRankingKind = 'hourly' | 'max' | 'min'

export interface DeliveredRanking extends WeatherRanking {
  readonly source: AnswerSource | undefined
}

export async function weatherRanking(type: WeatherRankingKind, signal: AbortSignal): Promise<DeliveredRanking> {
  const address = gatewayAddress('tools/weather-ranking', { type })
  const { text, source } = await RemoteTextClient.getWithSource(address, { signal })
  return { ...readWeatherRanking(text), source }
}
