#include <span>

#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/PooledPopups.hpp"

namespace talvora {
namespace {

// Screens by their names: they belong to rooms that build on this one.
using ScreenSet = std::span<const std::string_view>;

constexpr std::string_view Title[]{"UITitleBackground", "UITitle"};
constexpr std::string_view ShownInMyVillage[]{"UIMain", "UIMarket", "UICommonMessage"};
constexpr std::string_view ShownOnMap[]{"UIMain", "UIBattleController", "UICommonMessage"};
constexpr std::string_view OfMyVillage[]{
    "UIMain",    "UIMarket", "UIItemInfoPopup", "UICommonMessage", "UICommonMessage02",        "UIMapSelect",
    "UIMailBox", "UIChat",   "UIAttendance",    "UIUserLevelUp",   "UIPopupFriendsReceiveGem", "UIHelp",
    "UIShop",    "UIGuild"};
constexpr std::string_view NotInFriendVillage[]{
    "UIMarket",      "UIItemInfoPopup",          "UIMapSelect", "UIMailBox", "UIAttendance",
    "UIUserLevelUp", "UIPopupFriendsReceiveGem", "UIHelp",      "UIShop",    "UIGuild"};
constexpr std::string_view OfMap[]{"UICartDirection",
                                   "UIMain",
                                   "UIBattleController",
                                   "UIBattleResult",
                                   "UIBattleResultBoss",
                                   "UIBattleResultDungeon",
                                   "UIItemInfoPopup",
                                   "UICommonMessage",
                                   "UICommonMessage02",
                                   "UICommonMessage03",
                                   "UIMapSelect",
                                   "UIMailBox",
                                   "UIChat",
                                   "UIAttendance",
                                   "UIUserLevelUp",
                                   "UIHelp",
                                   "UIShop",
                                   "UIGuild"};
constexpr std::string_view NotToBeCovered[]{"UIClickMe",
                                            "UIDragMe",
                                            "UIButtonClickThrough",
                                            "UIDialogue",
                                            "UITutorialPopup",
                                            "UITutorialGuideMessage",
                                            "UIInventory",
                                            "UICartPrepare",
                                            "UIMapSelect",
                                            "UIQuestList",
                                            "UIItemFactory",
                                            "UIPiggyTrainingCamp",
                                            "UIBirdTrainingCamp",
                                            "UIFriend",
                                            "UIShop",
                                            "UIGarage",
                                            "UIStand",
                                            "UIStandMarket",
                                            "UIMarket",
                                            "UIMarketResultPopup",
                                            "UIBattleResult",
                                            "UIBattleResultBoss",
                                            "UIBattleResultDungeon",
                                            "UICartCatalog",
                                            "UICartBuyBase",
                                            "UICartUpgrade",
                                            "UICartChange",
                                            "UIChat",
                                            "UIRanking",
                                            "UIGuild",
                                            "UIMailBox",
                                            "UIUnlockBush",
                                            "UIUserLevelUp",
                                            "UIAttendance",
                                            "UIAchievement"};

void Show(UIManager& ui, ScreenSet screens) {
  for (const std::string_view screen : screens) ui.ActivateUI(screen);
}
void Hide(UIManager& ui, ScreenSet screens) {
  for (const std::string_view screen : screens) ui.DeactivateUI(screen);
}

}  // namespace

void UIManager::ActivateDefaultUI() {
  InstantiateDimForTutorial();
  Show(*this, Title);
}

void UIManager::ActivateUIsForMyVillage() { Show(*this, ShownInMyVillage); }
void UIManager::DeactivateUIsForMyVillage() { Hide(*this, OfMyVillage); }
void UIManager::DeactivateUiForFriendVillage() { Hide(*this, NotInFriendVillage); }
void UIManager::ActivateUIsForMap() { Show(*this, ShownOnMap); }
void UIManager::DeactivateUIsForMap() { Hide(*this, OfMap); }
void UIManager::ShowBackground() {
  if (Object* main = ActivateUI("UIMain")) main->setSiblingIndex(0);  // he may have opened something else meanwhile
}
void UIManager::HideBackground(bool hideMain) {
  if (hideMain) DeactivateUI("UIMain");
}

void UIManager::DeactivateAll() {
  for (const TypeData* type : ScreensInOrder()) DeactivateUI(*type, {});
  HideDimForTutorial();
}

bool UIManager::CheckUIs() const {
  for (const std::string_view screen : NotToBeCovered) {
    if (IsUiActive(screen)) return true;
  }
  return IsDimForTutorialActive() || PooledPopups::Instance().IsAnyOpen();
}

}  // namespace talvora
