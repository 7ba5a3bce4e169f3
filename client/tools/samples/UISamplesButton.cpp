/*
 * Opens the samples button after a login if the development setting was on at registration, and
 * opens the samples when it is pressed.
 */
#include "client/tools/samples/UISamplesButton.hpp"

#include "client/sdk/device/GameSettings.hpp"
#include "client/sdk/platform/core/KIVOEventListener.hpp"
#include "client/tools/samples/KIVOExample.hpp"

namespace talvora {

void UISamplesButton::RegisterInDevelopment() {
  if (GameSettings::Instance().IsDevelopment) KIVOEventListener::Instance().AfterLogin.Add([] { Open(); });
}

void UISamplesButton::OnClickSamples() { KIVOExample::Open(); }

}  // namespace talvora
