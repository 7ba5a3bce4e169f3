/*
 * Shows the simulated ads: a feed inside a rectangle of the screen, and a video that is only a
 * progress bar with a bumping traveller. ShowOrHidePlacement reacts to the cloud, and the video
 * reports its end back to the cloud through End.
 */
#include "peers/platform/views/UIAdViews.hpp"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/scene/World.hpp"

namespace talvora {
namespace {

constexpr float VideoSeconds = 5;
constexpr float RoadWidth = 0.7f;  // a fraction of the screen's width
// The traveller makes 12 hops in 5 seconds, so each lasts about 0.42 seconds.
constexpr float Bumps = 12, BumpHeight = 18;

}  // namespace

void ShowOrHidePlacement(const LocalCloud::Placement& placement) {
  if (placement.IsShown) {
    placement.IsVideo ? UIAdVideoView::Open().Init(placement) : UIAdFeedView::Open().Init(placement);
  } else if (placement.IsVideo) {
    if (auto* video = UIAdVideoView::Shown()) video->Close();
  } else if (auto* feed = UIAdFeedView::Shown(); feed && feed->Placement() == placement.Name) {
    feed->Close();  // unless the feed already shows another placement
  }
}

void UIAdFeedView::Init(const LocalCloud::Placement& placement) {
  placement_ = placement.Name;
  // Y runs the other way in the anchors, so it is flipped. Y = 0.7 with Height = 0.2 gives anchors
  // from 0.1 to 0.3.
  Pages->setAnchors({placement.X, 1 - placement.Y - placement.Height},
                    {placement.X + placement.Width, 1 - placement.Y});
  // A placement without a page of its name leaves all pages hidden.
  for (Object* page : Pages->object().children()) page->setActive(page->name == placement_);
}

void UIAdVideoView::Init(const LocalCloud::Placement& placement) {
  placement_ = placement.Name;
  played_ = 0;
  Refresh();
}

void UIAdVideoView::onUpdate() {
  // Unscaled time keeps the video running at normal speed whatever the game's time scale is.
  played_ += world().time().unscaledDelta;
  Refresh();
}

void UIAdVideoView::Refresh() {
  // The cap makes `part` exactly 1 at the end, so the comparison below is reliable and one of the
  // two buttons is active at a time.
  const float part = std::min(played_ / VideoSeconds, 1.f);
  Progress->setFillAmount(part);
  // The road is centred: the traveller goes from 0.15 to 0.85 of the width.
  Traveller->setAnchor({0.5f + (part - 0.5f) * RoadWidth, Traveller->anchorMin().y});
  Traveller->setAnchoredPosition(Vec2(0, BumpHeight * std::abs(std::sin(part * Bumps * std::numbers::pi_v<float>))));
  ButtonSkip->object().setActive(part < 1);
  ButtonFinish->object().setActive(part == 1);
}

// Tells the cloud how the video ended. The cloud then closes this view.
void UIAdVideoView::End(Zumbra::AdRewardResult result) {
  // The name is cleared before the cloud is told. When the cloud then closes the view, OnHidden
  // finds no name and can't report a finished video as cancelled.
  if (!placement_.empty()) LocalCloud::Instance().EndVideo(std::exchange(placement_, {}), result);
}

}  // namespace talvora
