#include "apps/playthrough/runner/Entering.hpp"

#include "apps/playthrough/facts/PlayerFacts.hpp"
#include "client/actions/map/Battles.hpp"
#include "client/actions/trade/Market.hpp"
#include "client/actions/trade/Stand.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/protocol/transport/LazyRequestFileManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/state/GameData.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "engine/app/ScriptLine.hpp"

namespace talvora::playthrough {
namespace {

constexpr double SecondsToEnter = 120, SecondsToDeliver = 60;
constexpr double SecondsForRewardsToLand = 3;
constexpr const char* Nicknames[]{"Mia", "Ben", "Ada", "Tom"};

struct Question {
  std::string Screen, Button;
  bool Repeats = false;
};

void AnswerQuestionsUntil(Stage& stage, const std::function<bool()>& isDone) {
  std::vector<Question> open{{"UIPermissionsCheck", "ButtonOK"},       {"UIPermissionView", "ButtonAllow"},
                             {"UITermsView", "ButtonAgree"},           {"UISelectPlatform", "ButtonGuest"},
                             {"UIPopupGuestLogin", "ButtonOk"},        {"UINickname", "ButtonOK"},
                             {"UIPopupGuestWarning", "ButtonCancel"},  {"UINewbieQuest", "Close"},
                             {"UIMarketResultPopup", "ButtonConfirm"}, {"UIShopRewardPopup", "ButtonConfirm"},
                             {"UIShopRewardsPopup", "ButtonConfirm"},  {"UIAttendance", "Close"},
                             {"UINoticePopup", "Close", true},         {"UICommonRewardPopup", "Collect", true}};
  Hands& hands = stage.Playing().Player();
  const bool hasEntered = hands.waitFor(SecondsToEnter, [&] {
    const auto asked = std::ranges::find_if(open, [&](const Question& question) {
      if (!question.Repeats) return hands.world().find(question.Screen) != nullptr;
      const Object* screen = hands.ui().find(question.Screen);
      return screen && ScreenPart::TakesTap(*screen);
    });
    if (asked == open.end()) return isDone();
    if (asked->Screen == "UINickname") {
      hands.tap(hands.reach("UINickname/Input"));
      hands.type(Nicknames[(stage.DeviceCount() - 1) % std::size(Nicknames)]);
    }
    hands.tap(hands.reach(asked->Screen + "/" + asked->Button));
    if (!asked->Repeats) open.erase(asked);
    return false;
  });
  if (!hasEntered) throw ScriptFailure("the player doesn't get into the game");
}

void DeliverDeferred(Hands& hands) {
  NetworkManager& network = NetworkManager::Instance();
  const bool isDelivered = hands.waitFor(SecondsToDeliver, [&] {
    network.RequestLazy();
    network.SendRequest();
    return network.IsIdle() && LazyRequestFileManager::Instance().GetSendingFileCount() == 0;
  });
  if (!isDelivered) throw ScriptFailure("the deferred requests are not delivered");
}

void LoadStand(Hands& hands) {
  const Reply<> look = Actions::LookAtOwnStand();
  if (!hands.waitFor(SecondsToDeliver, [&] { return !look.running(); }) || !look.value())
    throw ScriptFailure("the server doesn't show the stand");
}

// What the client has sold at the market's end is the player's as soon as he has seen the result.
void SettleMarket(Hands& hands) {
  const Reply<> result = Actions::SettleMarket(true);
  hands.waitFor(SecondsToDeliver, [&] { return !result.running(); });
}

// Starts the game anew. What the player held before is compared with what the server tells, before anything else
// happens to him; without it there is nothing to compare.
void StartAnew(Stage& stage, const std::optional<PlayerFacts>& held, bool hasSeenStand) {
  Device& device = stage.Playing();
  device.Start(stage.Servers());
  if (held) {
    AnswerQuestionsUntil(stage, [] { return GameDataManager::Instance().isReady(); });
    if (hasSeenStand) LoadStand(device.Player());
    if (const std::string lines = Differences(*held, FactsOfPlayer()); !lines.empty())
      throw ScriptFailure("client and server don't agree:" + lines);
  }
  stage.IsClockStopped = false;
  EnterGame(stage);
}

}  // namespace

void EnterGame(Stage& stage) {
  AnswerQuestionsUntil(stage, [] { return GameSystem::Instance().IsGameStart() && !World::current().find("UITitle"); });
}

void TravelTo(Stage& stage, const std::string& map) {
  Hands& hands = stage.Playing().Player();
  const MasterData& tables = MasterData::Instance();
  const auto& layouts = tables.GetMapObjectCompositionList();
  const auto layout = std::ranges::find(layouts, map, [](const auto& each) { return each->GetName(); });
  if (layout == layouts.end() && map != "Home") throw ScriptFailure("there is no such map");
  GameData& data = GameData::Instance();
  if (data.GetMapInfoManager().IsMapMyVillage()) data.SetCart(data.GetCartArray().at(0)->Id);
  if (layout != layouts.end() && tables.GetDungeon((*layout)->GetId())) {
    const Reply<> admission = Actions::EnterDungeon(*data.GetCart(), (*layout)->GetId());
    if (!hands.waitFor(SecondsToDeliver, [&] { return !admission.running(); }) || !admission.value())
      throw ScriptFailure("he isn't let in");
  }
  ITravel::Required().LeaveMap(map == "Home" ? tables.GetMapMyVillageId() : (*layout)->GetId(), true);
  if (!hands.waitFor(SecondsToEnter, [] { return !UILoading::Shown(); })) throw ScriptFailure("he doesn't get there");
}

void Agree(Stage& stage) {
  Device& device = stage.Playing();
  device.Game();
  if (!GameSystem::Instance().IsGameStart()) throw ScriptFailure("the player is not in the game");
  // No job may end between the two looks.
  stage.IsClockStopped = true;
  if (MarketManager::Instance().IsMarketRewardExist()) SettleMarket(device.Player());
  DeliverDeferred(device.Player());
  device.Player().wait(SecondsForRewardsToLand);
  DeliverDeferred(device.Player());
  const PlayerFacts held = FactsOfPlayer();
  const bool hasSeenStand = !GameData::Instance().GetStandSlots().empty();
  device.Quit();
  StartAnew(stage, held, hasSeenStand);
}

void KillAndAgree(Stage& stage) {
  Device& device = stage.Playing();
  device.Game();
  std::optional<PlayerFacts> held;
  bool hasSeenStand = false;
  // The server may have carried out a request whose answer the game didn't live to see.
  if (GameSystem::Instance().IsGameStart() && NetworkManager::Instance().IsIdle()) {
    stage.IsClockStopped = true;
    held = FactsOfPlayer();
    hasSeenStand = !GameData::Instance().GetStandSlots().empty();
  }
  device.Kill();
  StartAnew(stage, held, hasSeenStand);
}

}  // namespace talvora::playthrough
