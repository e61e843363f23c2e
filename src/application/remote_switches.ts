import * as FeatureGate from '@/core/env/feature_gate'
import * as TesselBackendApi from '@/data/remote/tessel_backend_api'

let asked: Promise<void> | undefined

/** Asks once which tools and modules are switched off. After a failure all is as it was. */
export function loadRemoteSwitches(): Promise<void> {
  asked ??= TesselBackendApi.config().then(({ features }) => FeatureGate.take(features))
  return asked
}
