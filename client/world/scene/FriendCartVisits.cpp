/*
 * Brings visiting carts onto the map, one after another. A reservation either asks the server for
 * a visitor or takes up the one in the friend state, and both paths wait in a routine until visits
 * are open. When a cart has gone, its Gone event makes the next reservation, so the cycle
 * continues until Free breaks it. The visitor's record is kept in the friend state, not here, so a
 * visit that has begun can be restored from it.
 */
#include "client/world/scene/FriendCartVisits.hpp"

#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/community/FriendCarts.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/Ask.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/checks/Bushes.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/world/objects/WorldBush.hpp"
#include "client/world/scene/MapBushes.hpp"
#include "client/world/scene/MapPrefetch.hpp"

namespace talvora {
namespace {

std::vector<FriendCart::ClearedBush> ClearedBushes() {
  std::vector<FriendCart::ClearedBush> cleared;
  for (const WorldBush* bush : MapBushes::All())
    if (Actions::IsCloudOpen(bush->Id)) cleared.push_back({bush->Id, bush->object().position()});
  return cleared;
}

}  // namespace

void FriendCartVisits::ReserveSpawnFriendCart(bool sendImmediately) {
  if (Self().Level() < PlayerRows().PlayerSettings()->RandomFriendStart) return;
  if (Maps().IsCurrentMapDungeon()) return;
  const FriendState::FriendCart& visitor = Friends().GetFriendCart();
  // A new visitor is requested if none is recorded or the recorded visit is over. Otherwise the
  // record is reused: as a new visit if the cart was never created, or else as a visit to resume.
  if (visitor.CartId == 0 || (visitor.IsCreated && visitor.IsDisappeared))
    RequestRandomFriendCreate(sendImmediately);
  else
    start(*this, WaitSpawnFriendCart(!visitor.IsCreated));
}

void FriendCartVisits::Open() { isOpen_ = true; }

void FriendCartVisits::Free() {
  isOpen_ = false;
  stopRoutines(*this);
  // Otherwise the departure of this cart would reserve another visitor after the map was left.
  if (cart_) cart_->Gone.Clear();
}

void FriendCartVisits::RequestRandomFriendCreate(bool sendImmediately) {
  const auto remember = [](const RandomFriendCreateResponse& answer) {
    // An answer without a user leaves the old record untouched and starts no visit.
    if (answer.UserID == 0) return false;
    Friends().GetFriendCart().Init(answer);
    KIVOControlManager::Instance().LoadProfile({answer.UserID});
    return true;
  };
  Ask(RandomFriendCreateRequest(), {.SendImmediately = sendImmediately, .ShowAlert = false}, remember)
      .then(*this, [this](const Outcome<bool>& comes) {
        if (comes && *comes) start(*this, WaitSpawnFriendCart(true));
      });
}

Routine FriendCartVisits::WaitSpawnFriendCart(bool isNew) {
  // Only a new visitor waits for its creation time. A resumed one needs nothing but open visits.
  const auto isDue = [] { return Timer::Now() >= Friends().GetFriendCart().CartCreateTime; };
  while (!isOpen_ || (isNew && !isDue())) co_await nextFrame();
  SpawnFriendCart(isNew);
}

void FriendCartVisits::SpawnFriendCart(bool isNew) {
  FriendState::FriendCart& visitor = Friends().GetFriendCart();
  const std::string path = MapPrefetch::CartPath(visitor.CartId);
  Object* model = AssetManager::Instance().Instantiate(path, &object(), visitor.Position, fromEuler(Vec3(0)), false);
  if (!model) return;
  model->name = "FriendCart";
  FriendCart& cart = model->getOrAdd<FriendCart>();
  // A resumed visit passes the stored clouds to keep its way. For a new one, the clouds are read
  // back from the cart below and stored.
  const bool hasWay =
      isNew ? cart.Init(visitor.CartId, ClearedBushes())
            : cart.Init(visitor.CartId, ClearedBushes(), visitor.AppearWorldBushId, visitor.DisappearWorldBushId);
  if (isNew) {
    // Without a way, the record stays uncreated, so the next reservation tries the same visitor
    // again instead of requesting another.
    visitor.IsCreated = hasWay;
    visitor.IsDisappeared = false;
  }
  if (!hasWay) return model->destroy();

  if (!isNew) cart.SetPositionOnTerrain();
  visitor.AppearWorldBushId = cart.GetAppearWorldBushId();
  visitor.DisappearWorldBushId = cart.GetDisappearWorldBushId();
  visitor.Position = cart.GetPosition();
  cart.RideDriver(MapPrefetch::DriverModelName(visitor.DriverUnitId, visitor.DriverUnitLevel));
  cart.Gone.Add({this, [this] { ReserveSpawnFriendCart(true); }});
  cart.Appear();
  cart_ = cart;
}

}  // namespace talvora
