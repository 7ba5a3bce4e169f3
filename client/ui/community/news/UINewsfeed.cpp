/*
 * Places three SDK feeds over an area of the screen and shows the one that belongs to the selected
 * tab. The feeds are added when the opening animation completes, and from then until HideAds()
 * TABAds() matches their visibility to the tab whenever the tab or the state of a feed changes.
 */
#include "client/ui/community/news/UINewsfeed.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/UINetworkError.hpp"

namespace talvora {
namespace {

// In the order of the tabs, because TABAds() matches them by index.
constexpr const char* FeedsOfTabs[]{"NewsFeed.liveops", "NewsFeed.cpl", "NewsFeed.videos"};

// Fractions of the screen size, measured from the top left.
constexpr float FeedX = 0.171f, FeedY = 0.171f, FeedWidth = 0.65f, FeedHeight = 0.75f;

}  // namespace

void UINewsfeed::OnShown() {
  Listen(Tabs->Chosen, &UINewsfeed::OnClickTab);
  // Anchors count from the bottom, so the vertical values are flipped: the window reaches from 1 -
  // 0.171 - 0.75 = 0.079 up to 0.829.
  Window->setAnchors({FeedX, 1 - FeedY - FeedHeight}, {FeedX + FeedWidth, 1 - FeedY});
  EmptyPage->setActive(false);
}

void UINewsfeed::OnCompleteActiveAnimation(UIAnimationMark) {
  if (!IsShown() || IsClosing()) return;
  completedAnimation_ = true;
  if (!ads_) ads_.emplace().SetStateChangedHandler([this](const std::string&, GameAds::State) { TABAds(); });
  for (const char* feed : FeedsOfTabs) ads_->AddPlacementNormalized(feed, FeedX, FeedY, FeedWidth, FeedHeight);
  OnClickTab(static_cast<int>(Tab::NEWS));
}

void UINewsfeed::OnClickTab(int tab) {
  PlayClip(SoundClip::EffectBuildingPiggyschoolTap);
  Tabs->Select(tab);
  TABAds();
}

void UINewsfeed::TABAds() {
  // This also covers ads_, which is empty until the first animation has completed.
  if (!completedAnimation_) return;
  for (int tab = 0; const char* feed : FeedsOfTabs) {
    if (tab++ != Tabs->Selected()) {
      ads_->Hide(feed);
      continue;
    }
    if (!isCovered_ && ads_->GetState(feed) != GameAds::State::Failed) ads_->Show(feed);
    EmptyPage->setActive(ads_->GetState(feed) == GameAds::State::Failed);
  }
}

// Set `isCovered_` first: the SDK calls TABAds() for each feed that is hidden, which would show the feed again.
void UINewsfeed::HideAllContents() {
  isCovered_ = true;
  for (const char* feed : FeedsOfTabs)
    if (ads_ && ads_->GetState(feed) == GameAds::State::Shown) ads_->Hide(feed);
}

void UINewsfeed::onUpdate() {
  if (!isCovered_ || UILoading::Shown() || UINetworkError::Shown()) return;
  if (UIManager::Instance().IsUiActive("UITitleBackground")) return;
  isCovered_ = false;
  TABAds();
}

void UINewsfeed::HideAds() {
  // Clearing the flag first makes TABAds() return early when hiding changes a feed's state. It
  // also lets OnHidden() follow OnClickClose() without hiding the feeds twice.
  if (!std::exchange(completedAnimation_, false)) return;
  for (const char* feed : FeedsOfTabs) ads_->Hide(feed);
}

void UINewsfeed::OnClickClose() {
  HideAds();
  Close();
}

}  // namespace talvora
