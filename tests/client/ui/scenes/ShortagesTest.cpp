#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/masterdata/Carts.hpp"
#include "client/state/GameData.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/popups/UICommonMessage.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/ui/scenes/ways/UIStateHost.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"
#include "tests/client/ui/scenes/StandInScenes.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora {
namespace {

class ShortagesTest : public UiFixture {
 protected:
  ShortagesTest() {
    loadSampleTables();
    GameData::Instance().Init();
  }
  // Returns the popup's text, and where a tap on the button leads.
  std::string Read(const char* button = "ConfirmButton") {
    // Lets the popup finish opening, since it has to accept the tap below.
    Frames(0.4f);
    std::string text;
    if (const auto* popup = app.world().findFirst<UICommonPopup>()) {
      // A question mark stands for a popup with a cancel button and an exclamation mark for one
      // that can just be confirmed. A short message without buttons gets no mark.
      text = popup->GetContentText() + (popup->CancelButton->object().isActive() ? "?" : "!");
      user.tap(button);
    } else if (ui.IsUiActive<UICommonMessage>()) {
      text = ui.FindUI<UICommonMessage>()->MessageText->text();
      ui.DeactivateUI<UICommonMessage>();
    }
    Frames(0.4f);
    // Steps are appended and cleared, so "COMMON_POPUP_NOT_ENOUGH_GEM? > shop" means a question
    // whose confirmation opened the shop. If nothing was shown and nothing happened, the result is
    // empty.
    return text + std::exchange(way, "");
  }
  Shortages& shortages = Shortages::Instance();
  StandInScenes scenes;
  // Refers to the record inside scenes, so it has to be declared after it.
  std::string& way = scenes.way;
};

TEST_F(ShortagesTest, AShortagePopupOffersASolution) {
  using LoadedType = CartState::Cart::LoadedType;
  shortages.ShowNotEnoughCurrencyMessage(Currency::Gem);
  EXPECT_EQ(Read(), "COMMON_POPUP_NOT_ENOUGH_GEM? > shop");
  shortages.ShowNotEnoughCurrencyMessage(Currency::Gem);
  // Cancelling leads nowhere, so no step follows the mark.
  EXPECT_EQ(Read("CancelButton"), "COMMON_POPUP_NOT_ENOUGH_GEM?");
  shortages.ShowNotEnoughCurrencyMessage(Currency::BottleExp);
  EXPECT_EQ(Read(), "COMMON_POPUP_NOT_NOW");
  shortages.ShowNotEnoughCartSpaceMessage(LoadedType::BabyPiggy);
  // The cart has to be gone before the player leaves the map, and the order of the two steps
  // proves it.
  EXPECT_EQ(Read(), "COMMON_POPUP_NOT_ENOUGH_CART_SPACE_FOR_BABY_PIGGY? > cart leaves > home");
  shortages.ShowNotEnoughCartSpaceMessage(LoadedType::Unit);
  EXPECT_EQ(Read(), "COMMON_POPUP_NOT_ENOUGH_CART_SPACE_FOR_UNIT");
  Game().IsVillage = true;
  // In the village the same kind of call names the inventory that isn't empty instead of offering
  // the way home.
  shortages.ShowNotEnoughCartSpaceMessage(LoadedType::Item);
  EXPECT_EQ(Read(), "MASTERDATA_CART_WARNING_CANT_UPGRADE_INVENTORY_NOT_EMPTY!") << "in the village";
}

TEST_F(ShortagesTest, EveryRefusalShowsAMessage) {
  using Reason = Verdict::Reason;
  const auto id = [](auto kind) { return static_cast<std::int32_t>(kind); };
  // A verdict holds a reason, then an id whose meaning depends on the reason, then an amount.
  // Parts left out keep their defaults.
  const std::pair<Verdict, std::string> cases[] = {
      {{Reason::Goods, id(Currency::Gold), 5}, "COMMON_POPUP_NOT_ENOUGH_GOLD\nCOMMON_POPUP_STILL_MISSING!"},
      {{Reason::Room, id(InventoryType::Product), 1}, "COMMON_POPUP_NOT_ENOUGH_INVENTORY_PRODUCT_WORLD!"},
      {{Reason::Room, id(InventoryType::Deco)}, "NOT_ENOUGH_INVENTORY_DECO!"},
      {{Reason::AtLimit, id(Currency::Gold)}, "COMMON_POPUP_MAX_LIMIT_GOLD!"},
      {{Reason::AtLimit}, "COMMON_POPUP_NOT_NOW"},
      {{Reason::Item, 1, 2}, "COMMON_POPUP_NOT_ENOUGH_ITEM!"},
      {{Reason::Cargo}, "MASTERDATA_CART_WARNING_CANT_UPGRADE_INVENTORY_NOT_EMPTY!"},
      {{Reason::CartRoom, id(CartCargo::LoadedType::Piggy)}, "COMMON_POPUP_NOT_ENOUGH_CART_SPACE_FOR_PIGGY"},
      {{Reason::PlayerLevel, 0, 4}, "LIMIT_UNLOCK_LEVEL!"},
      {{Reason::Unknown}, "COMMON_POPUP_NOT_NOW"},
      {{Reason::WrongState}, "COMMON_POPUP_NOT_NOW"},
      {{}, ""}};
  for (const auto& [verdict, text] : cases) {
    EXPECT_EQ(shortages.Tell(verdict), !text.empty()) << text;
    EXPECT_EQ(Read(), text);
  }
}

TEST_F(ShortagesTest, AFullStorageReportsTheAnswerOnlyInTheVillage) {
  // Leaves a trace in the same record as the scenes, so Read shows whether the caller got an
  // answer.
  const auto note = [this](Shortages::ButtonResult) { way += " > caller"; };
  Game().IsVillage = true;
  shortages.ShowNotEnoughInventorySpaceMessage(InventoryType::Material, note);
  // The caller hears of a cancelled question too, so it can't be left waiting.
  EXPECT_EQ(Read("CancelButton"), "COMMON_POPUP_NOT_ENOUGH_INVENTORY_MATERIAL? > caller");
  Game().IsVillage = false;
  shortages.ShowNotEnoughInventorySpaceMessage(InventoryType::Material, note);
  // Away from the village there is no choice to make, and the caller isn't called.
  EXPECT_EQ(Read(), "COMMON_POPUP_NOT_ENOUGH_INVENTORY_MATERIAL_WORLD!");
}

TEST_F(ShortagesTest, UnloadingReportsWhetherThePlayerGoesToMakeRoom) {
  constexpr std::int16_t WobblyBarrow = 101;
  Game().Connect(std::make_shared<UIStateHost>());
  Game().IsVillage = true;
  Carts().AddCart(1, WobblyBarrow);
  // The loaded piggy has no room in the village, so the check fails in both rounds of the loop.
  Carts().GetCart(1)->AddLoadedPiggys(1, 1);
  for (const auto& [button, heard] : {std::pair("ConfirmButton", " > goes"), {"CancelButton", " > stays"}}) {
    EXPECT_FALSE(Carts().GetCart(1)->CheckLoadedUnitsAndPiggysClearable(
        true, [this](bool goes) { way = goes ? " > goes" : " > stays"; }));
    EXPECT_EQ(Read(button), std::string("COMMON_POPUP_NOT_ENOUGH_INVENTORY_COLLECTPIGGY?") + heard);
  }
}

TEST_F(ShortagesTest, AFullStorageIsFirstUnlockedAndThenOpened) {
  using Building = BuildingState::Building;
  constexpr std::int32_t MaterialBarn = 2400;
  Game().IsVillage = true;
  const auto barn =
      Buildings().CreateBuilding(MaterialBarn, 1, Building::State::Disable, Building::Rotate::Rotate0, 0, 0);
  Buildings().AddBuildingData(barn);
  const std::string id = std::to_string(barn->UniqueId);
  // Fills the same storage each time, so the three results differ just because of the player's
  // level and the barn's state.
  const auto fill = [&] {
    shortages.ShowNotEnoughInventorySpaceMessage(InventoryType::Material, [this](auto) { way += " > caller"; });
    return Read();
  };
  Self().SetLevel(0);
  // At level 0 the barn can't be unlocked yet, so there is a message without a question.
  EXPECT_EQ(fill(), "ALERT_MESSAGE_UNLOCK_BUILDING_LEVEL");
  Self().SetLevel(1);
  // The level now suffices. Confirming unlocks the barn, but the caller isn't told, as no room was
  // made.
  EXPECT_EQ(fill(), "POPUP_MESSAGE_UNLOCK_BUILDING\nMASTERDATA_BUILDING_MATERIAL_BARN_DESC? > unlock " + id);
  barn->SetStatus(Building::State::Normal);
  // For a finished barn the steps run in a fixed order: open the storage, move the camera to the
  // barn, then answer the caller.
  EXPECT_EQ(fill(), "COMMON_POPUP_NOT_ENOUGH_INVENTORY_MATERIAL? > storage " + id + " > camera on " + id + " > caller");
}

TEST_F(ShortagesTest, AMailMessageNamesTheFullInventory) {
  constexpr std::int32_t Timber = 10000, WoodenSpoon = 20001, Baby = 1, OfNoKind = 2;
  Master_PiggyDatas piggies;
  for (const std::int32_t id : {Baby, OfNoKind}) {
    Master_PiggyData& row = piggies.Data.emplace_back();
    // The type equals the id, so type 1 is the baby and type 2 is a kind for which no message
    // exists.
    row.PiggyId = row.PiggyType = id, row.ItemGroupId = -id;
  }
  MasterData::Instance().SetPiggyData(piggies);
  Game().IsVillage = true;
  // An empty text means that nothing may appear, as for experience or a piggy of unknown kind.
  const std::tuple<RewardType, std::int32_t, const char*> cases[] = {
      {RewardType::Gold, 0, "COMMON_POPUP_MAX_LIMIT_GOLD!"},
      {RewardType::Item, Timber, "COMMON_POPUP_NOT_ENOUGH_INVENTORY_MATERIAL?"},
      {RewardType::Item, WoodenSpoon, "COMMON_POPUP_NOT_ENOUGH_INVENTORY_PRODUCT?"},
      {RewardType::Piggy, Baby, "COMMON_POPUP_NOT_ENOUGH_INVENTORY_BABYPIGGY?"},
      {RewardType::Piggy, OfNoKind, ""},
      {RewardType::Unit, 1, "COMMON_POPUP_NOT_ENOUGH_INVENTORY_UNIT"},
      {RewardType::Cart, 1, "NOT_ENOUGH_INVENTORY_CART!"},
      {RewardType::Exp, 0, ""}};
  for (const auto& [type, id, text] : cases) {
    shortages.ShowNotReceiveMail(type, id);
    EXPECT_EQ(Read(), text);
  }
}

}  // namespace
}  // namespace talvora
