#include "apps/playthrough/runner/Entering.hpp"

#include <algorithm>
#include <sstream>

#include "apps/playthrough/facts/PlayerFacts.hpp"
#include "apps/playthrough/player/ScriptLine.hpp"
#include "client/actions/map/Battles.hpp"
#include "client/actions/social/Guild.hpp"
#include "client/actions/trade/Shop.hpp"
#include "client/actions/trade/Stand.hpp"
#include "client/battle/ui/UIBattleResult.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/transport/LazyRequestFileManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/trade/StandState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/ui/commerce/shop/purchase/ShopItemBuy.hpp"
#include "client/ui/framework/core/UIDim.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/scenes/ITravel.hpp"

namespace talvora::playthrough {
namespace {

constexpr double SecondsToEnter = 120, SecondsToDeliver = 60;
constexpr double SecondsForRewardsToLand = 3;
constexpr const char* Nicknames[]{"Mia", "Ben", "Ada", "Tom"};

struct Question {
  std::string Screen, Button;
  bool Repeats = false;
};

void AnswerQuestionsUntil(Simulation& simulation, const std::function<bool()>& isDone) {
  std::vector<Question> open{{"UIPermissionsCheck", "ButtonOK"},       {"UIPermissionView", "ButtonAllow"},
                             {"UITermsView", "ButtonAgree"},           {"UISelectPlatform", "ButtonGuest"},
                             {"UIPopupGuestLogin", "ButtonOk"},        {"UINickname", "ButtonOK"},
                             {"UIPopupGuestWarning", "ButtonCancel"},  {"UINewbieQuest", "Close"},
                             {"UIMarketResultPopup", "ButtonConfirm"}, {"UIShopRewardPopup", "ButtonConfirm"},
                             {"UIShopRewardsPopup", "ButtonConfirm"},  {"UIAttendance", "Close"},
                             {"UINoticePopup", "Close", true},         {"UICommonRewardPopup", "Collect", true},
                             {"UINetworkError", "ButtonConfirm", true}};
  Hands& hands = simulation.Playing().Player();
  const bool hasEntered = hands.waitFor(SecondsToEnter, [&] {
    const auto asked = std::ranges::find_if(open, [&](const Question& question) {
      if (!question.Repeats) return hands.world().find(question.Screen) != nullptr;
      const Object* screen = hands.eyes().find(question.Screen);
      return screen && !screen->get<ScreenBase>()->IsClosing();
    });
    if (asked == open.end()) return isDone();
    if (asked->Screen == "UINickname") {
      hands.tap("UINickname/Input");
      hands.type(Nicknames[(simulation.DeviceCount() - 1) % std::size(Nicknames)]);
    }
    hands.tap(asked->Screen + "/" + asked->Button);
    if (!asked->Repeats) open.erase(asked);
    return false;
  });
  if (!hasEntered) throw ScriptFailure("the game doesn't finish starting");
}

void DeliverDeferred(Hands& hands) {
  NetworkManager& network = NetworkManager::Instance();
  const bool isDelivered = hands.waitFor(SecondsToDeliver, [&] {
    network.RequestLazy();
    network.SendRequest();
    return network.IsIdle() && LazyRequestFileManager::Instance().GetSendingFileCount() == 0;
  });
  if (!isDelivered) throw ScriptFailure("the deferred requests can't be sent");
}

void Await(Hands& hands, const Reply<>& reply, const char* otherwise) {
  if (!hands.waitFor(SecondsToDeliver, [&] { return !reply.running(); }) || !reply.value())
    throw ScriptFailure(otherwise);
}

// Asks the server whether a guild has accepted the player's application in the meantime.
void LearnOfAdmission(Hands& hands) {
  const PlayerState::Player& player = Self();
  if (player.HasRequestedGuildJoin && !player.HasJoinedGuild)
    Await(hands, Actions::CheckGuildApplication(), "checking the guild application failed");
}

// Restarts the game, and returns the player's data as loaded from the server, before the player can do anything.
PlayerFacts FactsAtStart(Simulation& simulation, bool hasSeenStand) {
  simulation.Playing().Start(simulation.Servers());
  AnswerQuestionsUntil(simulation, [] { return GameDataManager::Instance().isReady(); });
  if (hasSeenStand) Await(simulation.Playing().Player(), Actions::FetchOwnStand(), "loading the player's stand failed");
  return FactsOfPlayer();
}

void Compare(const PlayerFacts& held, const PlayerFacts& loaded) {
  if (const std::string lines = Differences(held, loaded); !lines.empty())
    throw ScriptFailure("client and server disagree:" + lines);
}

// Adds up what is in the village and on the carts, since cargo may have been moved between them.
PlayerFacts PossessionsIn(const PlayerFacts& facts) {
  PlayerFacts owned;
  for (const auto& [name, count] : facts) {
    std::istringstream words(name);
    std::string kind, id, more;
    words >> kind >> id;
    if (kind == "cart") words >> kind >> id;
    if (words >> more) continue;
    for (const char* each : {"gold", "gems", "item", "piggy", "bird"})
      if (kind == each) owned[id.empty() ? kind : kind + " " + id] += count;
  }
  return owned;
}

// True while the player is shown loot or a purchase, which is only credited afterwards.
bool IsShowingGains(const World& world) {
  const auto isInvisible = [](const UIDim* dim) { return dim->type() == UIDimType::Invisible; };
  const bool isAfterFight =
      world.findFirst<BattleResultScreen>() || std::ranges::any_of(world.findAll<UIDim>(), isInvisible);
  const bool isInDungeon = Maps().IsCurrentMapDungeon();
  return isAfterFight || isInDungeon || world.findFirst<ShopItemBuy>() || Bought::IsPending();
}

// False if the server may have handled a request whose answer the game hasn't received yet.
bool IsSettled(const World& world) {
  return GameSystem::Instance().IsGameStart() && NetworkManager::Instance().IsIdle() && !IsShowingGains(world);
}

// Credits rewards whose pictures are still flying to their counters.
void LandRewards() {
  Self().PendingGoodsAllToInventory();
  Items().PendingItemAllToInventory();
  Piggies().PendingPiggyAllToInventory();
  Units().PendingUnitAllToInventory();
  Carts().AllCartPendingsToCartInventory();
}

}  // namespace

void EnterGame(Simulation& simulation) {
  AnswerQuestionsUntil(simulation,
                       [] { return GameSystem::Instance().IsGameStart() && !World::current().find("UITitle"); });
}

void TravelTo(Simulation& simulation, const std::string& map) {
  Hands& hands = simulation.Playing().Player();
  const auto& layouts = MapRows().GetMapObjectCompositionList();
  const auto layout = std::ranges::find(layouts, map, [](const auto& each) { return each->GetName(); });
  if (layout == layouts.end() && map != "Home") throw ScriptFailure("there is no map with this name");
  Friends().ClearFriendTownDeco();  // in case the player is visiting a friend
  if (Maps().IsMapMyVillage()) Carts().SetCart(Carts().GetCartArray().at(0)->Id);
  if (layout != layouts.end() && DungeonRows().GetDungeon((*layout)->GetId())) {
    Await(hands, Actions::EnterDungeon(*Carts().GetCart(), (*layout)->GetId()), "entering the dungeon failed");
  }
  ITravel::Required().LeaveMap(map == "Home" ? MapRows().GetMapMyVillageId() : (*layout)->GetId(), true);
  if (!hands.waitFor(SecondsToEnter, [] { return !UILoading::Shown(); }))
    throw ScriptFailure("the map doesn't finish loading");
}

void Agree(Simulation& simulation) {
  Device& device = simulation.Playing();
  device.Game();
  if (!GameSystem::Instance().IsGameStart()) throw ScriptFailure("the game hasn't finished starting");
  // Stop the clock, or a job could finish before the data is compared.
  simulation.IsClockStopped = true;
  DeliverDeferred(device.Player());
  device.Player().wait(SecondsForRewardsToLand);
  DeliverDeferred(device.Player());
  LearnOfAdmission(device.Player());
  const PlayerFacts held = FactsOfPlayer();
  const bool hasSeenStand = !Stands().GetStandSlots().empty();
  device.Quit();
  Compare(held, FactsAtStart(simulation, hasSeenStand));
  simulation.IsClockStopped = false;
  EnterGame(simulation);
}

void KillAndAgree(Simulation& simulation) {
  Device& device = simulation.Playing();
  const bool isSettled = IsSettled(device.Game().world());
  simulation.IsClockStopped = true;
  if (isSettled) LandRewards();
  const PlayerFacts held = isSettled ? PossessionsIn(FactsOfPlayer()) : PlayerFacts();
  device.Kill();
  if (isSettled) {
    Compare(held, PossessionsIn(FactsAtStart(simulation, false)));
  } else {
    device.Start(simulation.Servers());
  }
  simulation.IsClockStopped = false;
  EnterGame(simulation);
}

}  // namespace talvora::playthrough
