#include "client/sdk/cloud/GameAds.hpp"

#include "client/sdk/cloud/SDKTest.hpp"
#include "client/sdk/cloud/identity/Session.hpp"
#include "client/sdk/cloud/services/Ads.hpp"
#include "engine/base/Log.hpp"

namespace talvora {

GameAds::GameAds() {
  if (const auto* session = SDKTest::SessionOrNone()) {
    guarded("GameAds", [&] { ads_ = std::make_unique<Zumbra::Ads>(*session); });
  }
}

GameAds::~GameAds() = default;

void GameAds::AddPlacement(const std::string& placement) {
  if (ads_) ads_->AddPlacement(placement);
}

void GameAds::AddPlacementNormalized(const std::string& placement, float x, float y, float width, float height) {
  if (ads_) ads_->AddPlacementNormalized(placement, x, y, width, height);
}

bool GameAds::Show(const std::string& placement) { return ads_ && ads_->Show(placement); }

void GameAds::Hide(const std::string& placement) {
  if (ads_) ads_->Hide(placement);
}

GameAds::State GameAds::GetState(const std::string& placement) const {
  return ads_ ? ads_->GetState(placement) : State::Failed;
}

void GameAds::SetStateChangedHandler(std::function<void(const std::string&, State)> handler) {
  if (!ads_) return;
  if (!handler) return ads_->SetStateChangedHandler({});
  ads_->SetStateChangedHandler(
      [handler](const Zumbra::Text& placement, State state) { handler(placement.value_or(""), state); });
}

void GameAds::SetRewardResultHandler(std::function<void(const std::string&, RewardResult)> handler) {
  if (!ads_) return;
  if (!handler) return ads_->SetRewardResultHandler({});
  ads_->SetRewardResultHandler([handler](const Zumbra::Text& placement, RewardResult result, const Zumbra::Text&) {
    handler(placement.value_or(""), result);
  });
}

}  // namespace talvora
