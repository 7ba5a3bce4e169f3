#pragma once

#include <cstdint>

#include "client/foundation/Singleton.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/state/rules/CartCargo.hpp"
#include "client/state/rules/InventoryType.hpp"
#include "client/state/rules/Verdict.hpp"
#include "client/ui/framework/popups/UICommonPopup.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Tells the player why he can't do something: what he lacks or has too much of, with the way to mend it.
class Shortages : public Singleton<Shortages> {
 public:
  using ButtonResult = UICommonPopup::ButtonResult;

  // True for every refusal, and each leaves a message: `if (Shortages::Instance().Tell(CanX())) return;`. A screen with
  // words of its own for a reason says those instead.
  bool Tell(const Verdict& verdict, Action<ButtonResult> onComplete = {});

  void ShowNotEnoughCurrencyMessage(Currency currency, std::int64_t missing = 0);  // 0 where nobody knows
  void ShowCurrencyMaxLimitMessage(Currency currency);
  void ShowNotEnoughCartSpaceMessage(CartCargo::LoadedType loadedType);
  // The callback hears the answer of a popup that leads somewhere, and nothing otherwise.
  void ShowNotEnoughInventorySpaceMessage(InventoryType inventoryType, Action<ButtonResult> onComplete = {});
  void ShowNotEnoughPiggyMessage(ItemGroupKind itemGroupId);
  void ShowNotEnoughLevelMessage(std::uint32_t requiredLevel);
  // Names the level at which he can wake one of his buildings, or offers that at its price. False where neither is due.
  bool OfferUnlock(std::int32_t buildingId);
  // Why a reward in the mail box can't be taken.
  void ShowNotReceiveMail(RewardType type, std::int32_t id);

  // As answers of popups: they only follow a Confirm.
  void MoveToGemShop(ButtonResult buttonResult);
  void MoveToMyVillage(ButtonResult buttonResult);
  void MoveToStorageBuildingType(BuildingType buildingType, ButtonResult buttonResult);
  void MoveToPiggyTrainingCamp(ButtonResult buttonResult);
};

}  // namespace talvora
