/*
 * Keeps the marks on the menu's buttons current and opens the screens behind them. OnShown
 * subscribes to three sources and then runs each handler once, because subscribing alone would
 * leave the marks unset until the next change. The newbie quest also ends by time, so its handler
 * starts a routine that calls it again at that moment.
 */
#include "client/ui/home/hud/buttons/UIMainMenu.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/LocalData.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/NewbieQuestState.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/scenes/ways/DisplayScreens.hpp"
#include "client/ui/scenes/ways/IGuildScreen.hpp"

namespace talvora {

void UIMainMenu::OnShown() {
  Listen(LocalData::Instance().OnChangeBuildingNew, &UIMainMenu::OnChangeBuildingNew);
  Listen(History().OnChangeBuyHistory, &UIMainMenu::OnChangeBuyHistory);
  Listen(NewbieQuests().OnChangeNewbieQuest, &UIMainMenu::OnChangeNewbieQuest);
  OnChangeBuildingNew();
  OnChangeBuyHistory();
  OnChangeNewbieQuest();
}

void UIMainMenu::OnChangeBuildingNew() { BuildingNew->setActive(LocalData::Instance().IsBuildingDataNew()); }

void UIMainMenu::OnChangeBuyHistory() {
  StoreNew->setActive(MarketRows().IsShopBuyItemNew());
  const std::string alarm = MarketRows().GetItemAlarmIcon();
  ImageStoreAlarm->object().setActive(!alarm.empty());
  ImageExtension::ChangeSprite(*ImageStoreAlarm, alarm, false);
}

void UIMainMenu::OnChangeNewbieQuest() {
  const std::int64_t remainTime = NewbieQuestState::GetNewbieQuestRemainTime();
  ButtonNewbieQuest->setActive(remainTime > 0 && !Self().NewbieQuestRewardReceived);
  NewbieQuestNew->setActive(NewbieQuests().GetNewbieQuestReceivableCount() > 0);
  // Each call starts a new wait, so the previous one must stop, or several would run side by side.
  newbieQuest_.stop();
  // Depends on the time alone, so the wait goes on even if a received reward has already hidden
  // the button.
  if (remainTime > 0) newbieQuest_ = start(*this, RefreshNewbieQuest(remainTime));
}

Routine UIMainMenu::RefreshNewbieQuest(std::int64_t remainTime) {
  // Sleeps through the whole remaining time at once: 90 means one refresh after 90 seconds. If the
  // handler still finds time left then, it waits again.
  co_await forSeconds(static_cast<float>(remainTime));
  OnChangeNewbieQuest();
}

void UIMainMenu::OnClickRanking() { Destinations::Open("UIRanking"); }
void UIMainMenu::OnClickFriend() { Destinations::Open("UIFriend"); }

void UIMainMenu::OnClickGuild() {
  if (auto* guild = Destinations::OpenAs<IGuildScreen>("UIGuild")) guild->ShowGuildMenu(true);
}

void UIMainMenu::OnClickStore() {
  if (auto* shop = Destinations::OpenAs<IShopScreen>("UIShop", {}))
    shop->OpenTab(MarketRows().GetShopItemAlarmIconCategory());
}

void UIMainMenu::OnClickNewbieQuest() {
  if (auto* board = Destinations::OpenAs<INewbieQuestScreen>("UINewbieQuest")) board->Init(true);
}

}  // namespace talvora
