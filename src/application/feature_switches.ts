import * as FeatureGate from '@/core/env/feature_gate'
import { config } from '@/data/remote/tessel_backend_api'

/** Asks which tools and modules are switched off. A failure leaves all as it was and goes to the caller. */
export async function loadFeatureSwitches(): Promise<void> {
  const { features } = await config()
  FeatureGate.take(features)
}
