/*
 * Forwards one screen's ad calls to the cloud SDK and keeps SDK errors away from the screen. The
 * constructor creates the SDK object only if SDKTest already has a session, and it isn't tried
 * again later. Calls that change something go through TryCall, which turns ads off for good once
 * the SDK reports NotSupported.
 */
#include "client/sdk/cloud/GameAds.hpp"

#include "client/sdk/cloud/SDKTest.hpp"
#include "client/sdk/cloud/binding/Error.hpp"
#include "client/sdk/cloud/identity/Session.hpp"
#include "client/sdk/cloud/services/Ads.hpp"
#include "engine/base/Log.hpp"

namespace talvora {

// Calls `use` and logs errors. If the library lacks a function, disables ads and reports State::Failed, so that no
// screen waits forever for a video to end.
void GameAds::TryCall(const std::function<void(Zumbra::Ads&)>& use) {
  if (!ads_) return;
  try {
    use(*ads_);
  } catch (const Zumbra::Error& error) {
    Log::error("GameAds: ", error.what());
    // Other errors may concern this call alone, so the ads stay enabled.
    if (error.Kind != Zumbra::ErrorKind::NotSupported) return;
    // Dropped before the handler runs, so a handler that calls GetState already sees Failed.
    ads_.reset();
    if (onStateChanged_) onStateChanged_("", State::Failed);
  }
}

GameAds::GameAds() {
  if (const auto* session = SDKTest::SessionOrNull()) {
    runGuarded("GameAds", [&] { ads_ = std::make_unique<Zumbra::Ads>(*session); });
  }
}

// Defined here because the unique_ptr needs the complete type Ads, which the header only declares.
GameAds::~GameAds() = default;

void GameAds::AddPlacement(const std::string& placement) {
  TryCall([&](Zumbra::Ads& ads) { ads.AddPlacement(placement); });
}

void GameAds::AddPlacementNormalized(const std::string& placement, float x, float y, float width, float height) {
  TryCall([&](Zumbra::Ads& ads) { ads.AddPlacementNormalized(placement, x, y, width, height); });
}

bool GameAds::Show(const std::string& placement) {
  // Stays false without ads or if the call throws.
  bool isShown = false;
  TryCall([&](Zumbra::Ads& ads) { isShown = ads.Show(placement); });
  return isShown;
}

void GameAds::Hide(const std::string& placement) {
  TryCall([&](Zumbra::Ads& ads) { ads.Hide(placement); });
}

GameAds::State GameAds::GetState(const std::string& placement) const {
  State state = State::Failed;
  if (ads_) runGuarded("GameAds", [&] { state = ads_->GetState(placement); });
  return state;
}

void GameAds::SetStateChangedHandler(std::function<void(const std::string&, State)> handler) {
  // Stored before the call, so that TryCall can report Failed even if this very call finds ads
  // unsupported.
  onStateChanged_ = handler;
  TryCall([&](Zumbra::Ads& ads) {
    // Wrapping an empty function in the lambda would give the SDK a handler that throws when
    // called.
    if (!handler) return ads.SetStateChangedHandler({});
    ads.SetStateChangedHandler(
        [handler](const Zumbra::Text& placement, State state) { handler(placement.value_or(""), state); });
  });
}

void GameAds::SetRewardResultHandler(std::function<void(const std::string&, RewardResult)> handler) {
  TryCall([&](Zumbra::Ads& ads) {
    if (!handler) return ads.SetRewardResultHandler({});
    ads.SetRewardResultHandler([handler](const Zumbra::Text& placement, RewardResult result, const Zumbra::Text&) {
      handler(placement.value_or(""), result);
    });
  });
}

}  // namespace talvora
