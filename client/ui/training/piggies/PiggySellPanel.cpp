/*
 * Keeps the player's choice of piggies to sell and redraws the panel from it. A tap in a slot
 * reaches ChangeAmount, which checks and stores the new amount, and Refresh then rebuilds the
 * slots, the proceeds and the player's gold. Sell hands the whole choice to the sale action. Open
 * has to set the type before it refreshes, because the type decides which kinds are listed.
 */
#include "client/ui/training/piggies/PiggySellPanel.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/ui/training/piggies/PiggyKinds.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {

void PiggySellSlot::Init(const PiggyTables::Piggy& kind, std::int32_t amount, Action<std::int32_t> onStep) {
  onStep_ = std::move(onStep);
  object().name = kind.AssetPath;
  piggySellLockObject->setActive(PiggyKinds::IsLocked(kind));
  piggySellInfoObject->setActive(!PiggyKinds::IsLocked(kind));
  SetSprite(*piggyImage, kind.AssetPath);
  piggyAmountText->setText(std::to_string(amount));
}

void PiggySellPanel::Open(PiggyType type) {
  UIManager::Instance().AnimateIn(*rectOf(object()), {.anim = UIAnimationType::SlideLeft});
  isOpen_ = true;
  type_ = type;
  sale_.clear();
  Refresh();
}

void PiggySellPanel::Close() {
  // Clears the flag and tests its old value in one step, so a panel that isn't open doesn't slide
  // out.
  if (std::exchange(isOpen_, false))
    UIManager::Instance().AnimateOut(*rectOf(object()), {.anim = UIAnimationType::SlideRight});
}

void PiggySellPanel::OnHidden() {
  isOpen_ = false;
  object().setActive(false);
}

void PiggySellPanel::Refresh() {
  const IdList ids = PiggyKinds::GetListed(type_);
  Slots->Show(ids.size(), [&](int index, Object& view) {
    const auto kind = PiggyRows().GetPiggy(ids[index]);
    view.get<PiggySellSlot>()->Init(*kind, sale_.contains(ids[index]) ? sale_.at(ids[index]) : 0,
                                    {this, [this, kind](std::int32_t step) { ChangeAmount(*kind, step); }});
  });
  const std::int64_t gold = Actions::GoldFor(sale_);
  sellGoldText->setText(ToMoneyString(gold));
  piggySellPopupButtonDimImage->setActive(gold < 1);
  playerGoldText->setText(ToMoneyString(Self().Gold()));
}

void PiggySellPanel::ChangeAmount(const PiggyTables::Piggy& kind, std::int32_t step) {
  const std::int32_t amount = (sale_.contains(kind.Id) ? sale_.at(kind.Id) : 0) + step;
  // Checks the new total, not the step: with 2 chosen, a tap on plus asks whether 3 can be sold.
  // If refused, the amount stays as it was.
  if (!Actions::CanSellPiggies({{kind.Id, amount}})) return;
  sale_[kind.Id] = amount;
  PlayClip(step > 0 ? SoundClip::EffectBuildingPiggyschoolCountDown : SoundClip::EffectBuildingPiggyschoolCountUp);
  Refresh();
}

bool PiggySellPanel::Sell() {
  // Tests the proceeds and not the map, which can hold kinds with the amount 0.
  if (Actions::GoldFor(sale_) < 1) {
    Refusal::log(object(), "no piggy is selected");
    return false;
  }
  // If a shortage was reported, the choice is kept, so the player can adjust it.
  if (Shortages::Instance().Tell(Actions::SellPiggies(sale_))) return false;
  PlayClip(SoundClip::EffectBuildingPiggyschoolSell);
  sale_.clear();
  Refresh();
  return true;
}

}  // namespace talvora
