/*
 * Lets the scripted player act outside the village. Gather enters the map anew each time, so its
 * choices rest on what the server has just returned, and then collects a yield or sends a piggy.
 * TradeAtStand likewise fetches the stand first, then withdraws or makes an offer.
 */
#include "client/actions/map/Gathering.hpp"
#include "client/actions/trade/Stand.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/GameData.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "tests/peers/player/ScriptedPlayer.hpp"
#include "tests/support/SampleIds.hpp"

// The scripted player's actions outside the village: gathering on a map, and trading at the stand.
namespace talvora {

using namespace Actions;

// Selects the first cart and moves it to the map before the map's objects are set up. The player
// must own a cart, since `at(0)` throws otherwise.
bool ScriptedPlayer::EnterMap(GameClient& client) {
  const std::int16_t cartId = Carts().GetCartArray().at(0)->Id;
  Carts().SetCart(cartId);
  const Vec3 position = Maps().GetMapInfo(sample::MossyHollow).GetCartPosition();
  GameDataManager::Instance().RequestCartPositionUpdate(sample::MossyHollow, cartId, position, true);
  GameData::Instance().InitMapObject();
  const auto layout = MapRows().GetMapObjectComposition(sample::MossyHollow);
  // The trees start as Ready only for the moment. The fetch below brings their real state, so they
  // must exist before it.
  for (const std::int64_t id : layout->GetResourceUniqudIdHashSet(MapResourceSort::Wood))
    Resources().AddMapObjectResource(sample::MossyHollow, MapResourceSort::Wood, id, Resource::State::Ready);
  return IsGranted(client, FetchMapObjects(sample::MossyHollow));
}

bool ScriptedPlayer::Gather(GameClient& client) {
  if (!EnterMap(client)) return false;
  const auto& places = Resources().GetMapObjectResourceDictionary();
  // A finished yield comes first. Only if there is none does it try the places in turn, until a
  // piggy can be sent to one.
  for (const auto& [id, place] : places)
    if (CanCollectYield(*place)) return IsGranted(client, CollectYield(*place));
  return std::ranges::any_of(places, [](const auto& each) { return bool(SendPiggy(*each.second)); });
}

bool ScriptedPlayer::TradeAtStand(GameClient& client) {
  if (!IsGranted(client, FetchOwnStand())) return false;
  // Withdrawing before offering keeps repeated calls from filling the stand with timber.
  if (CanWithdrawOffer(0)) return IsGranted(client, WithdrawOffer(0));
  return IsGranted(client, Offer({.ItemId = sample::Timber, .Amount = 3, .Price = 15}));
}

}  // namespace talvora
