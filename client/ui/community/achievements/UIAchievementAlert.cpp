/*
 * Shows a banner for each completed achievement, one at a time. Init queues an id and starts a
 * routine if none is running. The routine waits for a free screen, drops ids that were claimed in
 * the meantime, shows the banner and waits until it's inactive again. The banner becomes inactive
 * at the end of its tween, whether its time is up or the player closes it, and this is what lets
 * the queue go on.
 */
#include "client/ui/community/achievements/UIAchievementAlert.hpp"

#include <algorithm>

#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Scheduler.hpp"
#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/UICommonMessage.hpp"
#include "client/ui/home/hud/UIMain.hpp"

namespace talvora {
namespace {

constexpr float SmallBanner = 0.3f;
constexpr float PopSeconds = 0.2f, BannerSeconds = 4, SecondsBetweenBanners = 0.2f;

// True if neither a window nor a message would cover the banner.
bool IsScreenFree() {
  const UIMain* display = UIMain::Shown();
  const UIManager& ui = UIManager::Instance();
  const auto* message = ui.FindUI<UICommonMessage>();
  return display && display->IsShow() && !ui.CheckUIs() && !(message && message->MessageObject->object().isActive());
}

// False if the player has claimed the reward while the banner was waiting.
bool IsUnclaimed(std::int32_t achievementId) {
  return std::ranges::any_of(Achievements().GetAchievements(), [&](const auto& achievement) {
    return achievement->AchievementId() == achievementId && !achievement->isReceived();
  });
}

// Takes the banner by reference and plays on it, so the banner has to outlive the tween.
Tween ShrinkAndHideTween(Object& banner) {
  return Tween::scaleTo(banner, Vec3(SmallBanner), PopSeconds).with(Ease::InCubic).then([&banner] {
    banner.setActive(false);
  });
}

}  // namespace

void UIAchievementAlert::Init(std::int32_t achievementId) {
  // An id that is still waiting isn't queued twice. One that is on the screen has left the queue
  // and can be added again.
  if (std::ranges::find(waiting_, achievementId) != waiting_.end()) return;
  waiting_.push_back(achievementId);
  // A running routine finds the new id in its own loop; a second one would show two achievements
  // on the same banner.
  if (!showing_.running()) showing_ = Scheduler::startRoutine(ShowQueuedBanners(*this));
}

Routine UIAchievementAlert::ShowQueuedBanners(Ref<UIAchievementAlert> self) {
  while (self && !self->waiting_.empty()) {
    while (self && !IsScreenFree()) co_await nextFrame();
    // The banner may have been destroyed during any wait, so `self` is checked after each one
    // before it's used.
    if (!self) co_return;
    const std::int32_t next = self->waiting_.front();
    self->waiting_.pop_front();
    // Checked now and not in Init, because the wait for a free screen can be long. A dropped id
    // causes no pause.
    if (!IsUnclaimed(next)) continue;
    self->Show(next);
    while (self && self->object().isActiveSelf()) co_await nextFrame();
    co_await forSeconds(SecondsBetweenBanners);
  }
}

void UIAchievementAlert::Show(std::int32_t achievementId) {
  if (const auto row = AchievementRows().GetAchievementData(achievementId)) {
    TextTitle->setText(TextOf(row->Title));
    TextDesc->setText(formatText(TextOf(row->Desc), std::int32_t{row->TargetValue}));
  }
  object().setActive(true);
  object().setLocalScale(Vec3(SmallBanner));
  Sequence stay(Tween::scaleTo(object(), Vec3(1), PopSeconds).with(Ease::OutCubic));
  // Growing takes 0.2 seconds and the wait 3.8, so the banner starts to shrink 4 seconds after it
  // appeared.
  world().service<Tweens>().play(object(), stay.wait(BannerSeconds - PopSeconds).then(ShrinkAndHideTween(object())));
}

void UIAchievementAlert::OnClickClose() {
  Tweens& tweens = world().service<Tweens>();
  // Stops the timed sequence, whose own shrinking would otherwise run against this one.
  tweens.cancel(object());
  tweens.play(object(), ShrinkAndHideTween(object()));
}

}  // namespace talvora
