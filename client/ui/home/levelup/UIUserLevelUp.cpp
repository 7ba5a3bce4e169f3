/*
 * Keeps a queue of reached levels for each player and celebrates them one at a time in a single
 * popup. Announcing a level appends it, and the popup always shows the front of the queue. A level
 * leaves the queue only when the player confirms it, so a popup that was closed by a change of map
 * can be opened again with the same level. Confirming either refills the open popup with the next
 * level or closes it, and the request for a review waits until the queue is empty.
 */
#include "client/ui/home/levelup/UIUserLevelUp.hpp"

#include <algorithm>
#include <deque>
#include <map>

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/home/levelup/UIUserLevelRewardElement.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Format.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr std::int32_t FirstLevelToReview = 8;
constexpr std::size_t MaxRewardsInView = 6;
constexpr float ListMargin = 20;

// True if the player has postponed reviewing the game, and has reached a high enough level to be asked again.
bool IsReviewDue() {
  const PlayerState::Player& player = Self();
  // A preference that was never stored counts as 0, so the player isn't asked.
  return App::current().preferences().getInteger("GoodReview").value_or(0) >= 1 && player.IsEventStart &&
         player.Level() >= FirstLevelToReview;
}

// The levels that the player has reached, but not yet confirmed in the popup, by player id.
struct NewLevels {
  std::map<std::int64_t, std::deque<std::int32_t>> OfMember;
};

// The lookup creates an empty queue for a player who has none yet, so callers can test it with
// empty() right away.
std::deque<std::int32_t>& WaitingLevels() { return World::current().service<NewLevels>().OfMember[Self().MemberId]; }

}  // namespace

void UIUserLevelUp::Announce(std::int32_t level) {
  if (World::current().isBeingDestroyed()) return;  // experience can be credited while the game exits
  WaitingLevels().push_back(level);
  ShowNextWaitingLevel();
}

void UIUserLevelUp::ShowNextWaitingLevel() {
  // An open popup moves on by itself in OnClickOK. One that is already closing won't, so it
  // doesn't count as open here.
  if (UIUserLevelUp* popup = Shown(); WaitingLevels().empty() || (popup && !popup->IsClosing())) return;
  // Looks the popup up again when the animation ends, because it may have been closed by then.
  const auto allowScrolling = [] {
    if (UIUserLevelUp* popup = Shown()) popup->Scroll->setEnabled(true);
  };
  UIUserLevelUp& popup =
      Open({.dim = UIDimType::Full, .anim = UIAnimationType::PopScale, .onComplete = allowScrolling});
  popup.SetData(WaitingLevels().front());
  // The list stays locked during the opening animation, until allowScrolling runs.
  popup.Scroll->setEnabled(false);
}

void UIUserLevelUp::SetData(std::int32_t level) {
  LevelText->setText(std::to_string(level));
  DescriptionText->Change("PLAYER_LEVELUP_MESSAGE", {level});
  ShowOpenedMap(level);
  ShowRewards(level);
  // SetData also runs on a popup that is already open, where the effect of the previous level
  // still exists.
  ReturnToPool(effect_);
  effect_ = UIEffects::Show("Effect/UIeffect/fx_levelup_01", *EffectParent);
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiLevelUp);
}

void UIUserLevelUp::ShowOpenedMap(std::int32_t level) {
  const auto& maps = MapRows().GetMapList();
  // Only the first map that opens at this level is mentioned.
  const auto map = std::ranges::find_if(maps, [level](const auto& one) { return one->GetOpenLevel() == level; });
  MapOpenRewardObject->setActive(map != maps.end());
  if (map != maps.end()) MapOpenText->setText(formatText(TextOf("OPEN_WORLD_MESSAGE"), (*map)->GetName()));
}

void UIUserLevelUp::ShowRewards(std::int32_t level) {
  const std::vector<UserLevelUpReward> rewards = UserLevelUpReward::GetRewardsForLevel(level);
  Scroll->object().setActive(!rewards.empty());
  if (rewards.empty()) return;
  // Show half an entry at the edge, so that the player sees that the list scrolls.
  const float inView = rewards.size() > MaxRewardsInView ? MaxRewardsInView - 0.5f : rewards.size();
  // With an ItemScale of 100, 4 rewards give a width of 4 * 100 + 20 = 420, and 8 rewards give 5.5
  // * 100 + 20 = 570.
  Scroll->rect().setWidth(inView * List->ItemScale() + ListMargin);
  List->Clear();
  // The callback holds its own copy of the rewards, because the list can ask for rows after this
  // method has returned.
  List->SetItems(rewards.size(), {NoOwner, [rewards](int row, Object& view) {
                                    view.get<UIUserLevelRewardElement>()->Init(rewards[row]);
                                  }});
}

void UIUserLevelUp::OnClickOK() {
  // With levels 8 and 9 waiting, the first tap removes 8 and shows 9 in the same popup, and the
  // second tap closes it.
  if (!WaitingLevels().empty()) WaitingLevels().pop_front();
  if (!WaitingLevels().empty()) return SetData(WaitingLevels().front());
  ReturnToPool(effect_);
  Close();
}

void UIUserLevelUp::OnHidden() {
  // A popup hidden by a change of map still has its level waiting, so the review isn't requested
  // in between.
  if (!world().isBeingDestroyed() && WaitingLevels().empty() && IsReviewDue())
    UIManager::Instance().ActivateUI("UIReviewPopup", {.dim = UIDimType::Full});
}

}  // namespace talvora
