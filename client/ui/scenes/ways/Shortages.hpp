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

// Tells the player why something is refused, and offers a way to get what is missing.
class Shortages : public Singleton<Shortages> {
 public:
  using ButtonResult = UICommonPopup::ButtonResult;

  // If the verdict is a refusal, shows why and returns true: `if (Shortages::Instance().Tell(CanX())) return;`. To show
  // a different message for a reason, check that reason before this call.
  bool Tell(const Verdict& verdict, Action<ButtonResult> onComplete = {});

  void ShowNotEnoughCurrencyMessage(Currency currency, std::int64_t missing = 0);  // 0 if unknown
  void ShowCurrencyMaxLimitMessage(Currency currency);
  void ShowNotEnoughCartSpaceMessage(CartCargo::LoadedType loadedType);
  // The message depends on the inventory. Only some messages call `onComplete` with the player's answer.
  void ShowNotEnoughInventorySpaceMessage(InventoryType inventoryType, Action<ButtonResult> onComplete = {});
  void ShowNotEnoughPiggyMessage(ItemGroupKind itemGroupId);
  void ShowNotEnoughLevelMessage(std::uint32_t requiredLevel);
  // If the building is locked, shows the required level, or asks whether to unlock the building for its price. Returns
  // false if there was nothing to show.
  bool PromptUnlock(std::int32_t buildingId);
  // Shows why a reward that was sent by mail can't be claimed.
  void ShowNotReceiveMail(RewardType type, std::int32_t id);

  // Callbacks for popups. They do nothing unless the player confirms.
  void MoveToGemShop(ButtonResult buttonResult);
  void MoveToMyVillage(ButtonResult buttonResult);
  void MoveToStorageBuildingType(BuildingType buildingType, ButtonResult buttonResult);
  void MoveToPiggyTrainingCamp(ButtonResult buttonResult);
};

}  // namespace talvora
