/*
 * Lets the player feed piggies to a selected one by holding a finger on them. A press stores the
 * pressed id and its position, and each update starts the next LevelUp routine when none is
 * running and the check allows it. The routine applies the feeding at once, then flies a small
 * picture to the gauge and refreshes the details on arrival. Setting the pressed id to 0 ends the
 * repetition from any place, while a running routine still plays to its end.
 */
#include "client/ui/training/piggies/UIPiggyLevelUp.hpp"

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/actions/village/Piggies.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/common/Shorthands.hpp"
#include "client/ui/training/piggies/PiggyKinds.hpp"
#include "client/ui/training/piggies/UIPiggyListElement.hpp"
#include "client/ui/training/piggies/UIPointerElement.hpp"

namespace talvora {
namespace {

// Also sets the pace of a held press, since feedings don't overlap: about two a second.
constexpr float FeedSeconds = 0.5f;
constexpr const char* FeedEffect = "Effect/UIeffect/fx_piggy_levelup_001";

}  // namespace

void UIPiggyLevelUp::Init(PiggyType type, Action<> closeCallback) {
  type_ = type;
  closed_.SetCallback(std::move(closeCallback));
  const bool collects = type == PiggyType::COLLECT;
  piggySpeedTitle->setText(TextOf(collects ? "TERM_PIGGY_COLLECT_SPEED" : "MAKING_TIME"));
  piggyWorkCountTitle->setText(TextOf(collects ? "TERM_PIGGY_COLLECT_AMOUNT" : "MAKING_COUNT"));
  infiniteScroll->Clear();

  const IdList ids = PiggyKinds::GetListed(type);
  const auto first =
      std::ranges::find_if(ids, [](std::int32_t id) { return !PiggyKinds::IsLocked(*PiggyRows().GetPiggy(id)); });
  // Selects the first unlocked kind. With 0, the lists are still shown but the details stay as
  // they were.
  SetPiggyInfo(first == ids.end() ? 0 : *first);
}

// Stops the feeding when the player reaches a new level, because the level-up popup covers the screen.
void UIPiggyLevelUp::OnShown() {
  Listen(Self().OnChangeLevel, [this] { pressedId_ = 0; });
}

void UIPiggyLevelUp::OnHidden() {
  pressedId_ = 0;
  // Makes the next opening start without a feeding behind it, which PostLevelUp uses to choose its
  // sound.
  hasFed_ = false;
  SpeechBubble->setActive(false);
  piggyMiniImage->object().setActive(false);
}

void UIPiggyLevelUp::SetPiggyInfo(std::int32_t id) {
  selectPiggyId_ = id;
  // Comes before the lookups, so the lists show the new selection even if the details can't be
  // filled.
  ShowKinds();
  const auto kind = PiggyRows().GetPiggy(id);
  const auto* piggy = kind ? Piggies().GetPiggy(id) : nullptr;
  const auto row = piggy ? PiggyRows().GetPiggyLevelup(kind->LevelUpId, piggy->GetLevel()) : nullptr;
  // Null if the kind is unknown, the player has no such piggy, or its level has no row.
  if (!row) return;

  SetSprite(*piggyImage, kind->AssetPath);
  NameText->setText(kind->Name());
  levelText->setText(LevelLabel(piggy->GetLevel()));
  // The top level is recognised by full experience or by a row that needs none. The second test
  // also keeps the division below from dividing by zero.
  const bool isMax = piggy->GetExp() == row->GetNeedExp() || row->GetNeedExp() <= 0;
  // With 30 of 120 points the share is 0.25, shown as 25.0%.
  const float share = isMax ? 1 : static_cast<float>(piggy->GetExp()) / static_cast<float>(row->GetNeedExp());
  expText->setText(isMax ? "MAX" : formatText("{0:F1}%", share * 100));
  expGaugeImage->setFillAmount(share);
  piggySpeedText->setText(formatText("+{0}%", row->GetTimeValue()));
  piggyWorkCountText->setText(std::to_string(row->GetCountValue()));
  SetSprite(*PriceImage, ExpandMethods::GetSpriteName(row->GetPriceType()));
  levelUpPriceText->setText(isMax ? "-" : ToMoneyString(row->GetPrice()));
}

void UIPiggyLevelUp::ShowKinds() {
  const IdList ids = PiggyKinds::GetListed(type_);
  Materials->Show(ids.size(), [&](int index, Object& view) {
    view.get<UIPointerElement>()->Init(*PiggyRows().GetPiggy(ids[index]), ids[index] == selectPiggyId_,
                                       {this, &UIPiggyLevelUp::PointerCallback});
  });
  // Babies can be listed as food above, but there is no list of them to select from.
  const std::size_t count = type_ == PiggyType::BABY ? 0 : ids.size();
  // The ids are copied into the callback, because the list may ask for views after this method has
  // returned.
  infiniteScroll->SetItems(count, {this, [this, ids](int index, Object& view) {
                                     view.get<UIPiggyListElement>()->Init(*PiggyRows().GetPiggy(ids[index]),
                                                                          ids[index] == selectPiggyId_,
                                                                          {this, &UIPiggyLevelUp::SetPiggyInfo});
                                   }});
}

void UIPiggyLevelUp::PointerCallback(std::int32_t id, Vec2 point) {
  pressedId_ = id;
  pressPosition_ = point;
  CheckLevelUpPossibility();
}

// Decides whether the held press may feed once more. Any refusal also clears the pressed id, so a
// message appears once and not on every update. If nothing is pressed, the screen is closing or
// the pressed piggy is gone, the reason is Unknown and the feeding ends without a message.
bool UIPiggyLevelUp::CheckLevelUpPossibility() {
  const bool isPressed = pressedId_ != 0 && !IsClosing() && Piggies().GetPiggy(pressedId_);
  const Verdict verdict =
      isPressed ? Actions::CanFeedPiggy(selectPiggyId_, pressedId_) : Verdict{Verdict::Reason::Unknown};
  if (verdict) return true;
  pressedId_ = 0;
  if (verdict.Why == Verdict::Reason::BuildingLevel)
    Popups::ShowCommonMessage03(formatText(TextOf("LIMIT_BUILDING_LEVEL_PIGGY_TRAINNING_CAMP"), verdict.Amount),
                                {0, 157, 0});
  else if (verdict.Why == Verdict::Reason::AtLimit)
    Popups::ShowCommonMessage03(TextOf("PIGGY_LEVELUP_MAX"), {0, 155, 0});
  else if (verdict.Why == Verdict::Reason::Piggy)
    Popups::ShowCommonMessage03(TextOf("COMMON_POPUP_NOT_ENOUGH_PIGGY"), {0, 155, 0});
  else if (isPressed)
    Shortages::Instance().Tell(verdict);
  return false;
}

void UIPiggyLevelUp::onUpdate() {
  if (pressedId_ != 0 && !feeding_.running() && CheckLevelUpPossibility()) feeding_ = start(*this, LevelUp());
}

Routine UIPiggyLevelUp::LevelUp() {
  const auto target = PiggyRows().GetPiggy(selectPiggyId_);
  // Read before the feeding, which changes the state immediately. Comparing the two levels shows
  // whether this feeding raised it.
  const std::int32_t levelBefore = PiggyKinds::LevelOf(*target);
  const ActionResult done = Actions::FeedPiggy(selectPiggyId_, pressedId_);
  const bool hasRisen = PiggyKinds::LevelOf(*target) != levelBefore;
  // Refreshes the lists now, while the gauge and level wait until the picture arrives.
  ShowKinds();

  Object& morsel = piggyMiniImage->object();
  const Vec3 from = object().toWorld(Vec3(rectOf(object())->fromScreen(pressPosition_), 0));
  // The pressed id is read before the first wait, because a release during the flight can set it
  // to 0.
  SetSprite(*piggyMiniImage, PiggyRows().GetPiggy(pressedId_)->AssetPath);
  morsel.setActive(true);
  UIEffects::Play(FeedEffect, object(), from);
  for (float passed = 0; passed < FeedSeconds; passed += world().time().delta) {
    const float rest = 1 - passed / FeedSeconds;
    // Follows a quarter circle, fast at first and slow at the end: after half the time, rest is
    // 0.5 and the picture has covered about 87% of the way.
    morsel.setPosition(lerp(from, expText->object().position(), std::sqrt(1 - rest * rest)));
    co_await nextFrame();
  }
  PostLevelUp(hasRisen);
  // Flies the gains from the gauge only after it shows its new value.
  RewardFlights::Instance().Fly(done.Gained, expGaugeImage->object().position());
}

void UIPiggyLevelUp::PostLevelUp(bool hasRisen) {
  SetPiggyInfo(selectPiggyId_);
  SpeechBubble->setActive(hasRisen);
  piggyMiniImage->object().setActive(false);
  UIEffects::Play(FeedEffect, object(), expText->object().position());
  // The exchange returns the old flag, so the first feeding after opening plays no clip here, and
  // later ones do.
  if (std::exchange(hasFed_, true))
    PlayClip(hasRisen ? SoundClip::EffectUiLevelUp : SoundClip::EffectBuildingPiggyschoolPiggyLevelupExp);
}

void UIPiggyLevelUp::OnClickClose() {
  closed_.Deliver();
  Close({.anim = UIAnimationType::SlideUp});
}

}  // namespace talvora
