/*
 * Turns refusals into messages that the player can act on. Tell picks a Show function by the
 * verdict's reason; most of these join a common prefix with a short key from KeyOf to find the
 * text, then open an alert or a popup. Where the player can do something about it, the popup's
 * answer goes to a Move function, which leads to the shop, the village or a building. The class
 * declares no fields: level, buildings and place are read from the game's state at each call, so
 * the same shortage can give different messages in the village and outside it.
 */
#include "client/ui/scenes/ways/Shortages.hpp"

#include <algorithm>
#include <string>
#include <utility>

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/player/PlayerGoods.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

using Popups::ButtonType;
using ButtonResult = Shortages::ButtonResult;
using GroupId = ItemGroupKind;

// Returns the last part of a currency's text keys, or null if there are no texts for it.
const char* KeyOf(Currency currency) {
  switch (currency) {
    case Currency::Gem:
      return "GEM";
    case Currency::Gold:
      return "GOLD";
    case Currency::Exp:
      return "EXP";
    case Currency::FriendPoint:
      return "FRIENDPOINT";
    case Currency::VipPoint:
      return "VIPPOINT";
    // Callers then show the general "not now" message. A new currency needs a case here and a text
    // under both prefixes, COMMON_POPUP_NOT_ENOUGH_ and COMMON_POPUP_MAX_LIMIT_.
    default:
      return nullptr;
  }
}

// Returns the inventory's name in text keys, such as "MATERIAL". Null if there are no texts for it.
const char* KeyOf(InventoryType inventory) {
  switch (inventory) {
    case InventoryType::Material:
      return "MATERIAL";
    case InventoryType::Product:
      return "PRODUCT";
    case InventoryType::BabyPiggy:
      return "BABYPIGGY";
    case InventoryType::CollectPiggy:
      return "COLLECTPIGGY";
    // The text keys say MANUFACTURE here, so a key can't be derived from the enumerator's name.
    case InventoryType::MakePiggy:
      return "MANUFACTUREPIGGY";
    default:
      return nullptr;
  }
}

// Returns the end of a COMMON_POPUP_NOT_ENOUGH_COLLECT_ key: Fish gives
// COMMON_POPUP_NOT_ENOUGH_COLLECT_FISHER_PIGGY. Null if the group has no text.
const char* KeyOf(GroupId group) {
  switch (group) {
    case GroupId::Wood:
      return "WOOD_PIGGY";
    case GroupId::Mineral:
      return "MINERAL_PIGGY";
    case GroupId::Fish:
      return "FISHER_PIGGY";
    case GroupId::Sheep:
      return "SHEEP_PIGGY";
    case GroupId::Parts:
      return "PARTS_PIGGY";
    case GroupId::Mana:
      return "MANA_PIGGY";
    case GroupId::Farm:
      return "FARM_PIGGY";
    case GroupId::MaterialMax:
      return "PIGGY";
    default:
      return nullptr;
  }
}

// Used for reasons that have no message of their own.
void ShowNotNowMessage() { Popups::ShowAlertMessage(TextOf("COMMON_POPUP_NOT_NOW")); }

// Shared by the Cargo reason and by a full cart in the village, where driving home is no remedy.
void PromptToUnload() {
  Popups::ShowAlertPopup(ButtonType::Confirm, TextOf("MASTERDATA_CART_WARNING_CANT_UPGRADE_INVENTORY_NOT_EMPTY"));
}

// Resources in the Complete state count as well: two in Collect and one in Complete give 3.
std::int64_t CountPiggiesAtWork() {
  using State = ResourceState::MapObjectResource::State;
  return std::ranges::count_if(Resources().GetMapObjectResourceDictionary(), [](const auto& entry) {
    const State state = entry.second->GetState();
    return state == State::Collect || state == State::Complete;
  });
}

}  // namespace

// Only the Room reason passes `onComplete` on. For the others it is dropped without a call, so a
// caller can't rely on it to continue.
bool Shortages::Tell(const Verdict& verdict, Action<ButtonResult> onComplete) {
  switch (verdict.Why) {
    case Verdict::Reason::None:
      return false;
    case Verdict::Reason::Goods:
      ShowNotEnoughCurrencyMessage(verdict.Goods(), verdict.Amount);
      break;
    case Verdict::Reason::AtLimit:
      ShowCurrencyMaxLimitMessage(verdict.Goods());
      break;
    case Verdict::Reason::Item:
      Popups::ShowAlertPopup(ButtonType::Confirm, TextOf("COMMON_POPUP_NOT_ENOUGH_ITEM"));
      break;
    case Verdict::Reason::Room:
      ShowNotEnoughInventorySpaceMessage(verdict.Inventory(), std::move(onComplete));
      break;
    case Verdict::Reason::Cargo:
      PromptToUnload();
      break;
    case Verdict::Reason::CartRoom:
      // For this reason, the verdict's Id holds the kind of cargo.
      ShowNotEnoughCartSpaceMessage(CartCargo::LoadedType{verdict.Id});
      break;
    case Verdict::Reason::PlayerLevel:
      // Amount is the required level here, whereas for Goods it is the number that is missing.
      ShowNotEnoughLevelMessage(static_cast<std::uint32_t>(verdict.Amount));
      break;
    default:
      // Returning true makes the caller stop, so a reason without a case must still show
      // something.
      ShowNotNowMessage();
  }
  return true;
}

void Shortages::ShowNotEnoughCurrencyMessage(Currency currency, std::int64_t missing) {
  const char* key = KeyOf(currency);
  if (!key) return ShowNotNowMessage();
  std::string text = TextOf(std::string("COMMON_POPUP_NOT_ENOUGH_") + key);
  // Zero means unknown, so the line with the missing number is left out; a negative number is
  // treated the same way.
  if (missing > 0)
    text += "\n" + formatText(TextOf("COMMON_POPUP_STILL_MISSING"), ExpandMethods::ToMoneyString(missing));
  // Only gems have a shop to offer. Other currencies get a popup with nothing to choose.
  if (currency != Currency::Gem) return Popups::ShowAlertPopup(ButtonType::Confirm, text);
  Popups::ShowAlertPopup(ButtonType::ConfirmCancel, text,
                         {NoOwner, [this](ButtonResult result) { MoveToGemShop(result); }});
}

void Shortages::ShowCurrencyMaxLimitMessage(Currency currency) {
  const char* key = KeyOf(currency);
  if (!key) return ShowNotNowMessage();
  Popups::ShowAlertPopup(ButtonType::Confirm, TextOf(std::string("COMMON_POPUP_MAX_LIMIT_") + key));
}

void Shortages::ShowNotEnoughCartSpaceMessage(CartCargo::LoadedType loadedType) {
  using LoadedType = CartCargo::LoadedType;
  const auto text = [](const char* cargo) {
    return TextOf(std::string("COMMON_POPUP_NOT_ENOUGH_CART_SPACE_FOR_") + cargo);
  };
  // Asks whether to drive home, or, if the player is already there, tells them to empty the cart
  // instead.
  const auto promptToDriveHome = [&](const char* cargo) {
    if (Game().IsVillage) return PromptToUnload();
    std::string question = text(cargo);
    if (const std::int64_t atWork = CountPiggiesAtWork(); atWork > 0)
      question += "\n" + formatText(TextOf("COMMON_POPUP_PIGGIES_AT_WORK"), atWork);
    Popups::ShowAlertPopup(ButtonType::ConfirmCancel, question,
                           {NoOwner, [this](ButtonResult result) { MoveToMyVillage(result); }});
  };
  // Only items and baby piggies lead to the offer to drive home. Piggies and units get a plain
  // alert, wherever the player is.
  switch (loadedType) {
    case LoadedType::Item:
      return promptToDriveHome("ITEM");
    case LoadedType::BabyPiggy:
      return promptToDriveHome("BABY_PIGGY");
    case LoadedType::Piggy:
      return Popups::ShowAlertMessage(text("PIGGY"));
    case LoadedType::Unit:
      return Popups::ShowAlertMessage(text("UNIT"));
    default:
      return ShowNotNowMessage();
  }
}

// Checks the level first, anywhere in the game, and asks about the price only afterwards. An
// unknown building, or one without a table row, gives false, so the caller goes on to its own
// message.
bool Shortages::PromptUnlock(std::int32_t buildingId) {
  const BuildingState::Building* building = Buildings().GetOwnBuilding(buildingId);
  const auto row = building ? building->MasterDataBuilding() : nullptr;
  if (!row) return false;
  // With an ActivationLevel of 5, a player at level 4 sees the alert, and one at level 5 passes.
  if (Self().Level() < row->ActivationLevel) {
    Popups::ShowAlertMessage(formatText(TextOf("ALERT_MESSAGE_UNLOCK_BUILDING_LEVEL"), row->ActivationLevel));
    return true;
  }
  // Confirming calls IVillage, so the question is asked only in the village, and only for a
  // building in the Disable state.
  if (!Game().IsVillage || building->Status != BuildingState::Building::State::Disable) return false;
  // The callback runs when the player answers, so it keeps the building's id and not the pointer
  // from above.
  Popups::ShowCurrencyUseConfirmPopup(
      ButtonType::ConfirmCancel,
      formatText(TextOf("POPUP_MESSAGE_UNLOCK_BUILDING"), TextOf(row->Name)) + "\n" + TextOf(row->Text),
      row->ActivationPriceType, row->ActivationPrice,
      Popups::IfConfirmed(NoOwner, [buildingId] { IVillage::Required().UnlockBuilding(buildingId); }));
  return true;
}

void Shortages::ShowNotEnoughInventorySpaceMessage(InventoryType inventoryType, Action<ButtonResult> onComplete) {
  const BuildingType building = ExpandMethods::GetInventoryTypeToBuildingType(inventoryType);
  const auto* storage = Buildings().GetOwnBuilding(building);
  // A locked storage explains the lack of room better than a full one, so this comes before the
  // other messages. `onComplete` isn't called in this case.
  if (storage && PromptUnlock(storage->UniqueId)) return;
  const std::string start = "COMMON_POPUP_NOT_ENOUGH_INVENTORY_";
  // Unit, Item, Deco and CartLab must be handled before KeyOf, which returns null for them and
  // would lead to the "not now" message.
  if (inventoryType == InventoryType::Unit) return Popups::ShowAlertMessage(TextOf(start + "UNIT"));
  if (inventoryType == InventoryType::Item) return Popups::ShowAlertPopup(ButtonType::Confirm, TextOf(start + "ITEM"));
  if (inventoryType == InventoryType::Deco)
    return Popups::ShowCommonPopup(ButtonType::Confirm, TextOf("NOT_ENOUGH_INVENTORY_DECO"));
  if (inventoryType == InventoryType::CartLab)
    return Popups::ShowAlertPopup(ButtonType::Confirm, TextOf(start + "CARTLAB"), std::move(onComplete));

  const char* key = KeyOf(inventoryType);
  if (!key) return ShowNotNowMessage();
  // Outside the village the popup offers no way to the building. Material, for example, uses
  // COMMON_POPUP_NOT_ENOUGH_INVENTORY_MATERIAL_WORLD.
  if (!Game().IsVillage) return Popups::ShowAlertPopup(ButtonType::Confirm, TextOf(start + key + "_WORLD"));
  // A storage at its highest level can't be extended, so the popup doesn't offer to open its screen.
  if (building != BuildingType::PiggyCamp && storage && storage->IsMaxLevel())
    return Popups::ShowAlertPopup(ButtonType::Confirm, TextOf(start + key + "_VISIT_MODE"));
  // Opens the building's screen before reporting the answer, so `onComplete` runs after the move.
  // The move ignores a refusal, but `onComplete` receives each answer.
  const auto leave = [this, building, onComplete = std::move(onComplete)](ButtonResult result) {
    if (building == BuildingType::PiggyCamp)
      MoveToPiggyTrainingCamp(result);
    else
      MoveToStorageBuildingType(building, result);
    if (onComplete) onComplete(result);
  };
  Popups::ShowAlertPopup(ButtonType::ConfirmCancel, TextOf(start + key), {NoOwner, leave});
}

void Shortages::ShowNotEnoughPiggyMessage(GroupId itemGroupId) {
  const char* key = KeyOf(itemGroupId);
  // Without a key nothing appears, unlike the currency messages, which fall back to "not now".
  if (key) Popups::ShowAlertMessage(TextOf(std::string("COMMON_POPUP_NOT_ENOUGH_COLLECT_") + key));
}

void Shortages::ShowNotEnoughLevelMessage(std::uint32_t requiredLevel) {
  Popups::ShowAlertPopup(ButtonType::Confirm, formatText(TextOf("LIMIT_UNLOCK_LEVEL"), requiredLevel));
}

// Derives the cause from the reward's type alone: a currency is reported as being at its limit,
// and goods as lacking room.
void Shortages::ShowNotReceiveMail(RewardType type, std::int32_t id) {
  const InventoryType inventory = ExpandMethods::ConvertInventoryType({type, id, 1});
  switch (type) {
    case RewardType::Gem:
      return ShowCurrencyMaxLimitMessage(Currency::Gem);
    case RewardType::Gold:
      return ShowCurrencyMaxLimitMessage(Currency::Gold);
    case RewardType::FriendPoint:
      return ShowCurrencyMaxLimitMessage(Currency::FriendPoint);
    case RewardType::PiggyDropTable:
    case RewardType::Piggy:
      // Must stop before the fallthrough, or the player would be told that the material storage is
      // full.
      if (inventory == InventoryType::Material) return;  // the piggy isn't in the table
      [[fallthrough]];
    case RewardType::Item:
    case RewardType::Unit:
      return ShowNotEnoughInventorySpaceMessage(inventory);
    case RewardType::Deco:
      return ShowNotEnoughInventorySpaceMessage(InventoryType::Deco);
    case RewardType::Cart:
      return Popups::ShowCommonPopup(ButtonType::Confirm, TextOf("NOT_ENOUGH_INVENTORY_CART"));
    default:
      return;
  }
}

void Shortages::MoveToGemShop(ButtonResult buttonResult) {
  if (buttonResult == ButtonResult::Confirm) Destinations::OpenGemShop();
}

void Shortages::MoveToMyVillage(ButtonResult buttonResult) {
  if (buttonResult == ButtonResult::Confirm) Destinations::DriveHome();
}

// Looks the building up again at the time of the answer. The popup also appears if the player has
// no such building, and confirming it then does nothing.
void Shortages::MoveToStorageBuildingType(BuildingType buildingType, ButtonResult buttonResult) {
  const auto* building = Buildings().GetOwnBuilding(buildingType);
  if (building && buttonResult == ButtonResult::Confirm) Destinations::OpenStorage(building->UniqueId);
}

void Shortages::MoveToPiggyTrainingCamp(ButtonResult buttonResult) {
  const auto* building = Buildings().GetOwnBuilding(BuildingType::PiggyCamp);
  if (building && buttonResult == ButtonResult::Confirm) Destinations::OpenPiggyTrainingCamp(building->UniqueId);
}

}  // namespace talvora
