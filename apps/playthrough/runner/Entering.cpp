/*
 * Brings the current device through its start popups into the game, moves it between maps, and
 * checks that the client and the server agree on the player's data. Both checks stop the simulated
 * clock, note the facts the client holds, end the game, start it again and compare with what was
 * loaded. Only then does the clock go on and `EnterGame` finish the start. `CompareWithServer`
 * first sends everything and quits in order, so it can compare all facts;
 * `KillAndCompareWithServer` cuts the game off and compares possessions only.
 */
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

// A popup and the button that answers it. Unless `Repeats` is set, it is answered once and then
// forgotten.
struct Question {
  std::string Screen, Button;
  bool Repeats = false;
};

// Answers at most one popup per check, the first in the list that is open. `isDone` is asked only
// when no listed popup is left to answer, so a popup that opens late is still handled.
void AnswerPopupsUntil(Simulation& simulation, const std::function<bool()>& isDone) {
  std::vector<Question> open{{"UIPermissionsCheck", "ButtonOK"},       {"UIPermissionView", "ButtonAllow"},
                             {"UITermsView", "ButtonAgree"},           {"UISelectPlatform", "ButtonGuest"},
                             {"UIPopupGuestLogin", "ButtonOk"},        {"UINickname", "ButtonOK"},
                             {"UIPopupGuestWarning", "ButtonCancel"},  {"UINewbieQuest", "Close"},
                             {"UIMarketResultPopup", "ButtonConfirm"}, {"UIShopRewardPopup", "ButtonConfirm"},
                             {"UIShopRewardsPopup", "ButtonConfirm"},  {"UIAttendance", "Close"},
                             {"UINoticePopup", "Close", true},         {"UICommonRewardPopup", "Collect", true},
                             {"UINetworkError", "ButtonConfirm", true}};
  InputSimulator& input = simulation.StartedDevice().Player();
  const bool hasEntered = input.waitFor(SecondsToEnter, [&] {
    const auto asked = std::ranges::find_if(open, [&](const Question& question) {
      // It is enough that a single-use screen exists, as its entry is erased after the tap. A
      // repeating entry stays in the list, so it must also be on screen and not closing, or the
      // same popup would be tapped again while it goes away.
      if (!question.Repeats) return input.world().find(question.Screen) != nullptr;
      const Object* screen = input.screenReader().find(question.Screen);
      return screen && !screen->get<ScreenBase>()->IsClosing();
    });
    if (asked == open.end()) return isDone();
    if (asked->Screen == "UINickname") {
      input.tap("UINickname/Input");
      // One device gives index 0, "Mia"; with five devices, 4 % 4 is 0 and the names start over.
      input.type(Nicknames[(simulation.DeviceCount() - 1) % std::size(Nicknames)]);
    }
    input.tap(asked->Screen + "/" + asked->Button);
    // `asked` is invalid after this, so the tap has to come first.
    if (!asked->Repeats) open.erase(asked);
    return false;
  });
  if (!hasEntered) throw ScriptFailure("the game doesn't finish starting");
}

void SendDeferredRequests(InputSimulator& input) {
  NetworkManager& network = NetworkManager::Instance();
  // Repeats both calls in every check, since requests can be deferred while others are under way.
  // An idle network isn't enough: files of deferred requests may still be in the sending state.
  const bool isDelivered = input.waitFor(SecondsToDeliver, [&] {
    network.RequestLazy();
    network.SendRequest();
    return network.IsIdle() && LazyRequestFileManager::Instance().GetSendingFileCount() == 0;
  });
  if (!isDelivered) throw ScriptFailure("the deferred requests can't be sent");
}

void WaitForReply(InputSimulator& input, const Reply<>& reply, const char* otherwise) {
  // The value is read only if the reply has ended in time. Running out of time and a negative
  // answer both fail with the caller's message.
  if (!input.waitFor(SecondsToDeliver, [&] { return !reply.running(); }) || !reply.value())
    throw ScriptFailure(otherwise);
}

// Asks the server whether a guild has accepted the player's application in the meantime.
void CheckGuildApplication(InputSimulator& input) {
  const PlayerState::Player& player = Self();
  // Without this, an acceptance the client hasn't heard of would show up only after the restart
  // and count as a difference.
  if (player.HasRequestedGuildJoin && !player.HasJoinedGuild)
    WaitForReply(input, Actions::CheckGuildApplication(), "checking the guild application failed");
}

// Restarts the game, and returns the player's data as loaded from the server, before the player can do anything.
PlayerFacts RestartAndGetFacts(Simulation& simulation, bool hasSeenStand) {
  simulation.StartedDevice().Start(simulation.Servers());
  // Waits for the loaded data only, not for the game to start, so that nothing in the game changes
  // the facts first. Popups still need answers, since the login is among them.
  AnswerPopupsUntil(simulation, [] { return GameDataManager::Instance().isReady(); });
  // The stand is fetched only if the client held it before; otherwise just one side of the
  // comparison would contain it.
  if (hasSeenStand)
    WaitForReply(simulation.StartedDevice().Player(), Actions::FetchOwnStand(), "loading the player's stand failed");
  return FactsOfPlayer();
}

void Compare(const PlayerFacts& held, const PlayerFacts& loaded) {
  if (const std::string lines = DescribeDifferences(held, loaded); !lines.empty())
    throw ScriptFailure("client and server disagree:" + lines);
}

// Adds up what is in the village and on the carts, since cargo may have been moved between them.
PlayerFacts SumPossessions(const PlayerFacts& facts) {
  // With 3 of "item 5" in the village and 4 under "cart 2 item 5", the result is 7 of "item 5".
  PlayerFacts owned;
  for (const auto& [name, count] : facts) {
    std::istringstream words(name);
    std::string kind, id, more;
    words >> kind >> id;
    // Drops the cart's number and reads on, so cargo gets the same name as goods in the village.
    if (kind == "cart") words >> kind >> id;
    // A further word, as in "bird 3 level", means that the fact isn't an amount owned and can't be
    // added up.
    if (words >> more) continue;
    // Facts of any other kind are left out, and so aren't compared after a kill.
    for (const char* each : {"gold", "gems", "item", "piggy", "bird"})
      if (kind == each) owned[id.empty() ? kind : kind + " " + id] += count;
  }
  return owned;
}

// True if some loot or purchases may still have to be credited.
bool IsShowingGains(const World& world) {
  const auto isInvisible = [](const UIDim* dim) { return dim->type() == UIDimType::Invisible; };
  // An invisible dim counts as a sign of a fight, even if no result screen is open yet.
  const bool isAfterFight =
      world.findFirst<BattleResultScreen>() || std::ranges::any_of(world.findAll<UIDim>(), isInvisible);
  const bool isInDungeon = Maps().IsCurrentMapDungeon();
  return isAfterFight || isInDungeon || world.findFirst<ShopItemBuy>() || Bought::IsPending();
}

// True if the game and the server should have the same data, because no request, loot or purchase is pending.
bool IsInSyncWithServer(const World& world) {
  return GameSystem::Instance().IsGameStart() && NetworkManager::Instance().IsIdle() && !IsShowingGains(world);
}

// Credits rewards whose pictures are still flying to their counters.
void CreditPendingRewards() {
  Self().PendingGoodsAllToInventory();
  Items().PendingItemAllToInventory();
  Piggies().PendingPiggyAllToInventory();
  Units().PendingUnitAllToInventory();
  Carts().AllCartPendingsToCartInventory();
}

}  // namespace

void EnterGame(Simulation& simulation) {
  // The start alone isn't enough: the title screen must be gone as well before the script goes on.
  AnswerPopupsUntil(simulation,
                    [] { return GameSystem::Instance().IsGameStart() && !World::current().find("UITitle"); });
}

void TravelTo(Simulation& simulation, const std::string& map) {
  InputSimulator& input = simulation.StartedDevice().Player();
  const auto& layouts = MapRows().GetMapObjectCompositionList();
  const auto layout = std::ranges::find(layouts, map, [](const auto& each) { return each->GetName(); });
  // "Home" needs no entry in the list, so `layout` may be the end of the list from here on and has
  // to be checked before use.
  if (layout == layouts.end() && map != "Home") throw ScriptFailure("there is no map with this name");
  Friends().ClearFriendTownDeco();  // in case the player is visiting a friend
  if (Maps().IsMapMyVillage()) Carts().SetCart(Carts().GetCartArray().at(0)->Id);
  if (layout != layouts.end() && DungeonRows().GetDungeon((*layout)->GetId())) {
    // The dungeon must be entered before the map is left. If that fails, the player is still on
    // the old map.
    WaitForReply(input, Actions::EnterDungeon(*Carts().GetCart(), (*layout)->GetId()), "entering the dungeon failed");
  }
  // "Home" takes the village's own id; for any other name, the check above has made sure that
  // `layout` is valid.
  ITravel::Required().LeaveMap(map == "Home" ? MapRows().GetMapMyVillageId() : (*layout)->GetId(), true);
  if (!input.waitFor(SecondsToEnter, [] { return !UILoading::Shown(); }))
    throw ScriptFailure("the map doesn't finish loading");
}

void CompareWithServer(Simulation& simulation) {
  Device& device = simulation.StartedDevice();
  // Makes this device's game the current one, so that the `Instance()` calls below refer to it.
  device.Game();
  if (!GameSystem::Instance().IsGameStart()) throw ScriptFailure("the game hasn't finished starting");
  // Stop the clock, so that no work is finished while the game restarts.
  simulation.IsClockStopped = true;
  SendDeferredRequests(device.Player());
  // Rewards that land during this wait can cause new requests, which is why everything is sent a
  // second time afterwards.
  device.Player().wait(SecondsForRewardsToLand);
  SendDeferredRequests(device.Player());
  CheckGuildApplication(device.Player());
  const PlayerFacts held = FactsOfPlayer();
  // Has to be read before `Quit`, like the facts, because the client's state is gone afterwards.
  const bool hasSeenStand = !Stands().GetStandSlots().empty();
  device.Quit();
  Compare(held, RestartAndGetFacts(simulation, hasSeenStand));
  simulation.IsClockStopped = false;
  // The restart went only as far as the loaded data, so the remaining popups are answered here.
  EnterGame(simulation);
}

void KillAndCompareWithServer(Simulation& simulation) {
  Device& device = simulation.StartedDevice();
  // Judged before anything is touched. With a request, loot or purchase pending, the two sides may
  // rightly differ, so the game is then only restarted, without a comparison.
  const bool isSettled = IsInSyncWithServer(device.Game().world());
  simulation.IsClockStopped = true;
  // Otherwise rewards still in flight would be missing from the held facts and look like a gain
  // after the restart.
  if (isSettled) CreditPendingRewards();
  const PlayerFacts held = isSettled ? SumPossessions(FactsOfPlayer()) : PlayerFacts();
  device.Kill();
  if (isSettled) {
    // The stand needn't be fetched, as `SumPossessions` would leave out its facts anyway.
    Compare(held, SumPossessions(RestartAndGetFacts(simulation, false)));
  } else {
    device.Start(simulation.Servers());
  }
  simulation.IsClockStopped = false;
  EnterGame(simulation);
}

}  // namespace talvora::playthrough
