#include "client/sdk/cloud/GameAds.hpp"

#include "client/sdk/cloud/SDKTest.hpp"
#include "client/sdk/cloud/identity/Session.hpp"
#include "client/sdk/cloud/services/Ads.hpp"
#include "engine/base/Log.hpp"

namespace talvora {
namespace {

// Nothing happens without the SDK. Where its library fails, the log says so, and the screen goes on.
void With(const std::unique_ptr<Zumbra::Ads>& ads, const auto& use) {
  if (ads) guarded("GameAds", [&] { use(*ads); });
}

}  // namespace

GameAds::GameAds() {
  if (const auto* session = SDKTest::SessionOrNone()) {
    guarded("GameAds", [&] { ads_ = std::make_unique<Zumbra::Ads>(*session); });
  }
}

GameAds::~GameAds() = default;

void GameAds::AddPlacement(const std::string& placement) {
  With(ads_, [&](Zumbra::Ads& ads) { ads.AddPlacement(placement); });
}

void GameAds::AddPlacementNormalized(const std::string& placement, float x, float y, float width, float height) {
  With(ads_, [&](Zumbra::Ads& ads) { ads.AddPlacementNormalized(placement, x, y, width, height); });
}

bool GameAds::Show(const std::string& placement) {
  bool isShown = false;
  With(ads_, [&](Zumbra::Ads& ads) { isShown = ads.Show(placement); });
  return isShown;
}

void GameAds::Hide(const std::string& placement) {
  With(ads_, [&](Zumbra::Ads& ads) { ads.Hide(placement); });
}

GameAds::State GameAds::GetState(const std::string& placement) const {
  State state = State::Failed;
  With(ads_, [&](Zumbra::Ads& ads) { state = ads.GetState(placement); });
  return state;
}

void GameAds::SetStateChangedHandler(std::function<void(const std::string&, State)> handler) {
  With(ads_, [&](Zumbra::Ads& ads) {
    if (!handler) return ads.SetStateChangedHandler({});
    ads.SetStateChangedHandler(
        [handler](const Zumbra::Text& placement, State state) { handler(placement.value_or(""), state); });
  });
}

void GameAds::SetRewardResultHandler(std::function<void(const std::string&, RewardResult)> handler) {
  With(ads_, [&](Zumbra::Ads& ads) {
    if (!handler) return ads.SetRewardResultHandler({});
    ads.SetRewardResultHandler([handler](const Zumbra::Text& placement, RewardResult result, const Zumbra::Text&) {
      handler(placement.value_or(""), result);
    });
  });
}

}  // namespace talvora
