/*
 * Sets up the attribution service on creation, and measures a session then and at each return from
 * a pause, provided the service exists.
 */
#include "client/telemetry/milestones/AttributionSetup.hpp"

#include "client/sdk/device/DeviceServices.hpp"
#include "client/sdk/device/OutsideServices.hpp"
#include "client/telemetry/TelemetrySettings.hpp"
#include "engine/app/App.hpp"

namespace talvora {

void AttributionSetup::onCreated() {
  NamedAttribution* attribution = DeviceServices::Instance().Named.get();
  if (!attribution) return;
  world().keepAcrossScenes(object());
  attribution->Init(TelemetrySettings::AdvertiserId(), TelemetrySettings::ConversionKey());
  attribution->SetCollectsLocation(false);
  attribution->MeasureSession();
  App::current().pauseChanged.Add({this, &AttributionSetup::OnPause});
}

void AttributionSetup::OnPause(bool isPaused) {
  // Named isn't checked for null here, because onCreated subscribes only if it exists.
  if (!isPaused) DeviceServices::Instance().Named->MeasureSession();
}

}  // namespace talvora
