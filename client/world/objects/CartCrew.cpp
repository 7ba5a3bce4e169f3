/*
 * Decides which map icons are visible around the cart, and carries out the orders given to
 * piggies. The Actions functions decide whether an order is allowed. A refusal is shown as a
 * message, while an accepted order changes the game's records before the objects in the scene
 * follow. Sending all piggies and whistling may first open a popup about the price. Its callback
 * stores the answer in agreed_ and runs the same method again from the start. A single piggy is
 * sent across two frames, because the navigation mesh has to change in between.
 */
#include "client/world/objects/CartCrew.hpp"

#include <algorithm>
#include <array>
#include <glm/geometric.hpp>

#include "client/actions/map/Functions.hpp"
#include "client/actions/map/Gathering.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/PooledPopups.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/world/popups/FunctionPricePopups.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/world/objects/MapResources.hpp"
#include "client/world/objects/Piggy.hpp"
#include "client/world/objects/QuestNpc.hpp"
#include "client/world/objects/WorldBush.hpp"
#include "client/world/stage/MapNames.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/flow/DelayedCalls.hpp"

namespace talvora {
namespace {

constexpr float WorkPointReach = 20;  // maximum distance from a resource to the ground on which its piggy stands

float SquaredDistance(Vec3 from, Vec3 to) { return glm::dot(to - from, to - from); }

// Shows why an action is refused. `wrongStateKey` is the key of the text for Reason::WrongState.
void ShowRefusal(const Verdict& verdict, const char* wrongStateKey) {
  if (verdict.Why == Verdict::Reason::WrongState)
    Popups::ShowAlertMessage(TextOf(wrongStateKey));
  else
    Shortages::Instance().Tell(verdict);
}

Vec3 ScreenPointOf(const Actions::Resource& place) {
  // A resource can have a record without an object on the map. The popup layer's own position is
  // used then.
  if (const MapObjectResource* resource = MapResources::Instance().Find(place.GetUniqueId()))
    return resource->GetIconPointOnScreen();
  return UIManager::Instance().LayerRect(Layer::Popup).object().position();
}

bool HasUsed(FunctionId function) {
  using enum GameEventSystem::ActionTypes;
  const auto uses = function == FunctionId::Whistle ? PiggyWhistleUseCount : PiggyMobilizeUseCount;
  return History().GetActionCount(uses, -1) > 0;
}

// Returns what the piggies will bring when the player whistles for them. Rare finds are a surprise, so each is shown as
// an unknown item.
Rewards YieldOf(const std::vector<Actions::Resource*>& places) {
  Rewards goods;
  for (const Actions::Resource* place : places) {
    // Counts only what can be loaded, so the preview doesn't promise items that the cart has no
    // space for.
    goods.Add(RewardType::Item, place->GetGatherItemId(), place->GetLoadableItemCount());
    if (Actions::HasRareFind(*place)) goods.Add(RewardType::Item, 0, 1);
  }
  return goods;
}

}  // namespace

// The cast is valid only while the registered ICartCrew is a CartCrew, as onCreated arranges.
// Another implementation must not be registered alongside this function.
CartCrew* CartCrew::Instance() { return static_cast<CartCrew*>(ICartCrew::Current()); }

void CartCrew::onCreated() {
  cart_ = object().get<Cart>();
  ICartCrew::SetProvider(*this);
}

void CartCrew::onStart() {
  if (const Object* holder = world().find(MapPaths::Characters))
    for (QuestNpc* character : holder->getAllInChildren<QuestNpc>(true)) characters_.emplace_back(character);
}

// In other states of the cart, the icons stay as they were at the last update.
void CartCrew::onUpdate() {
  if (cart_->GetState() == Cart::State::Idle || cart_->GetState() == Cart::State::Move) ShowIconsInSight();
}

void CartCrew::onDisabled() {
  if (world().isBeingDestroyed() || MapStage::Instance().Mode != MapMode::Battle) return;
  for (MapObjectResource* resource : MapResources::Instance().All()) resource->HideMapIcon();
}

// Compares squares, which avoids a square root: with a sight of 10, a thing at a distance of 8
// passes because 64 <= 100. While the crew's own object is inactive, nothing is in sight.
bool CartCrew::IsInSight(const Object& thing) const {
  const Vec3 place = thing.position();
  const bool isNear = SquaredDistance(cart_->GetPosition(), place) <= cart_->GetSight() * cart_->GetSight();
  return object().isActive() && isNear && !WorldBush::IsCovered(place);
}

bool CartCrew::CanCarryPiggies() const {
  const auto* cart = Carts().GetCart();
  return cart && cart->GetTotalSpaceForPiggys() > 0;
}

// Without space for piggies, the resources are skipped entirely, so their icons are neither shown
// nor hidden. Characters don't depend on that space.
void CartCrew::ShowIconsInSight() {
  if (CanCarryPiggies())
    for (MapObjectResource* resource : MapResources::Instance().All())
      IsInSight(resource->object()) ? resource->ShowMapIcon(false) : resource->HideMapIcon();
  for (const Ref<QuestNpc>& character : characters_)
    if (character && character->isActiveAndEnabled())
      IsInSight(character->object()) ? character->ShowMapIcon() : character->HideMapIcon();
}

// Moves the work point to the nearest ground that the cart's agent may use, and then looks for a
// path from the cart to it. A path that leads only part of the way counts as Blocked. NoGround
// also covers a resource without a work point.
CartCrew::Way CartCrew::CheckPathTo(const MapObjectResource& resource) const {
  const NavMesh& mesh = world().service<NavMesh>();
  const int areas = cart_->GetAgent().areaMask;
  const std::optional<Vec3> point = resource.GetWorkPoint();
  const std::optional<Vec3> ground = point ? mesh.findNearest(*point, WorkPointReach, areas) : std::nullopt;
  if (!ground) return Way::NoGround;
  NavPath path;
  mesh.findPath(cart_->GetPosition(), *ground, areas, path);
  return path.status == NavPathStatus::Complete ? Way::Open : Way::Blocked;
}

Routine CartCrew::SpawnPiggy(Ref<MapObjectResource> resource) {
  // Turn off carving, so that a path can end at the resource itself.
  resource->DisableNavMeshObstacleCarving();
  co_await nextFrame();
  // The resource may have been destroyed during the wait. The crew is looked up afterwards for the
  // same reason, as the cart may be gone by then.
  if (!resource) co_return;
  resource->EnableNavMeshObstacleCarving();  // takes effect at the end of the frame, after the path has been found
  if (CartCrew* crew = Instance()) crew->SendPiggyTo(*resource);
}

// Everything that can fail is checked before PutPiggyToWork, since that needs the working piggy's
// id, which is in the record only after Actions::SendPiggy has succeeded.
void CartCrew::SendPiggyTo(MapObjectResource& resource) {
  Actions::Resource* place = resource.GameDataMap();
  if (!place || place->GetState() != Actions::Resource::State::Ready) return;  // the player tapped twice
  const Way way = CheckPathTo(resource);
  if (way == Way::Blocked) Popups::ShowAlertMessage(TextOf("POPUP_MESSAGE_PIGGY_CANNOT_REACH_AREA"));
  // Way::NoGround ends here too, but without a message.
  if (way != Way::Open) return;
  const Verdict verdict = Actions::SendPiggy(*place);
  // This reason is handled before Tell because its message depends on the resource's item group.
  if (verdict.Why == Verdict::Reason::Piggy)
    return Shortages::Instance().ShowNotEnoughPiggyMessage(resource.GetItemGroupId());
  if (Shortages::Instance().Tell(verdict)) return;
  PutPiggyToWork(resource);
  SoundManager::Instance().PlayOnce(SoundClip::EffectPigMove);
}

// Returns the price if the player must confirm it, or else nothing. FunctionPrice::Second must be confirmed every time,
// the other prices at most once per visit to a map.
std::optional<FunctionPrice> CartCrew::GetPriceToConfirm(FunctionId function) {
  // Calling value() throws if there is no payable price, so call this only after the function's
  // own check has accepted the order.
  const FunctionPrice price = Actions::FindPayablePrice(function).value();
  // FunctionPrice::Item needs no question if the player has used the function before, even on an
  // earlier visit. The other prices count as agreed only through agreed_.
  const bool isAgreed = agreed_.contains({function, price}) || (price == FunctionPrice::Item && HasUsed(function));
  // Uses up the agreement after it has been read. When the player confirms FunctionPrice::Second,
  // the callback stores it and the repeated call finds it here and goes on, but the next order
  // asks again.
  agreed_.erase({function, FunctionPrice::Second});
  return isAgreed ? std::nullopt : std::optional(price);
}

// Considers only resources whose icon is visible, that have a record and that can be reached. May
// run twice for one order, as the popup's callback calls it again.
void CartCrew::SpawnAllPiggies() {
  std::vector<MapObjectResource*> near;
  for (MapObjectResource* resource : MapResources::Instance().All())
    if (resource->IsShowMapIcon() && resource->GameDataMap() && CheckPathTo(*resource) == Way::Open)
      near.push_back(resource);
  // Puts the nearest resources first, and keeps the existing order for equal distances. The places
  // below are passed to Actions in this order.
  std::ranges::stable_sort(near, {}, [this](const MapObjectResource* resource) {
    return SquaredDistance(cart_->GetPosition(), resource->object().position());
  });
  std::vector<Actions::Resource*> places;
  for (const MapObjectResource* resource : near) places.push_back(resource->GameDataMap());

  const Actions::Dispatch plan = Actions::CanSendAllPiggies(places);
  if (plan.Why == Verdict::Reason::Piggy)
    return Shortages::Instance().ShowNotEnoughPiggyMessage(ItemGroupKind::MaterialMax);
  if (!plan) return ShowRefusal(plan, "PIGGY_OUT_NO_RESOURCE");
  if (const auto price = GetPriceToConfirm(FunctionId::SendAll)) {
    // Counts the planned resources by sort for the popup. It uses the plan and not `near`, because
    // the plan may contain fewer.
    std::array<std::int32_t, static_cast<std::size_t>(MapResourceSort::Max)> counts{};
    for (const Actions::Resource* place : plan.Resources) ++counts[static_cast<std::size_t>(place->GetSort())];
    // The resources are collected anew after the confirmation, since the cart or the records may
    // have changed while the popup was open. The agreement must be stored before the call, or the
    // popup would open again.
    const auto send = [this](FunctionPrice agreed) {
      agreed_.emplace(FunctionId::SendAll, agreed);
      SpawnAllPiggies();
    };
    if (auto* question = PooledPopups::Open<UIMainSpawnAllPiggiesPopup>(SoundClip::Default))
      question->Init(*price, counts, {this, send}, {});
    return;
  }
  for (const Actions::Resource* place : Actions::SendAllPiggies(places).Resources)
    PutPiggyToWork(*MapResources::Instance().Find(place->GetUniqueId()));
}

// Creates the piggy and sends it to the resource. Call this after the resource's record has been updated.
void CartCrew::PutPiggyToWork(MapObjectResource& resource) {
  Piggy* piggy = Piggy::Spawn(resource.GameDataMap()->GetWorkingPiggyId(), resource.UniqueId);
  if (piggy) {
    piggy->object().setPosition(GetPiggySpawnPosition());
    piggy->object().setRotation(object().rotation());
    piggy->StartWork(resource.object());
  }
  cart_->Select();
  // Collect is called even if no piggy could be created, and gets null in that case.
  resource.Collect(piggy);
}

// Tries the cart's front edge first and then its centre, each time searching for ground within the
// cart's radius. If both fail, the centre itself is used, which may be off the navigation mesh.
Vec3 CartCrew::GetPiggySpawnPosition() const {
  const Vec3 centre = cart_->GetPosition();
  const float radius = cart_->GetRadius();
  for (const Vec3 point : {centre + object().forward() * radius, centre})
    if (const auto ground = world().service<NavMesh>().findNearest(point, radius, cart_->GetAgent().areaMask))
      return *ground;
  return centre;
}

Action<> CartCrew::MakeMessageIfCartIsTooSmall(const Actions::Resource& place) {
  // If 50 items were gathered and only 30 can be loaded, the counts differ and the callback shows
  // the message. If both are 50, the callback is empty.
  if (place.GetLoadableItemCount() == place.GetGatherItemCount()) return {};
  return [] { Popups::ShowAlertMessage(TextOf("PIGGY_CART_TOO_SMALL")); };
}

// Calls onRecall only when piggies are really recalled: not after a refusal, and after a question
// only once the player has agreed.
void CartCrew::Whistle(Action<const std::set<std::int64_t>&> onRecall, float secondsToList) {
  const auto* load = Carts().GetCart();
  if (load && load->GetEmptySpaceForPiggys() > 0) SoundManager::Instance().PlayOnce(SoundClip::EffectUiButtonReaction);
  const Actions::Dispatch plan = Actions::CanWhistle();
  if (!plan) return ShowRefusal(plan, "PIGGY_WHISTLE_NO_COMPLETE_PIGGY");
  if (const auto price = GetPriceToConfirm(FunctionId::Whistle)) {
    // Copies onRecall and secondsToList, because the popup calls this after Whistle has returned.
    const auto whistle = [=, this](FunctionPrice agreed) {
      agreed_.emplace(FunctionId::Whistle, agreed);
      Whistle(onRecall, secondsToList);
    };
    if (auto* question = PooledPopups::Open<UIMinimapWhistlePopup>(SoundClip::Default))
      question->Init(*price, static_cast<std::int32_t>(plan.Resources.size()), YieldOf(plan.Resources), {this, whistle},
                     {});
    return;
  }
  // A piggy that leaves something behind fills the cart, so it comes alone.
  const Action<> onClose = MakeMessageIfCartIsTooSmall(*plan.Resources.front());
  const Actions::Recall recall = Actions::Whistle(ScreenPointOf);
  for (const std::int64_t id : recall.Resources)
    if (MapObjectResource* resource = MapResources::Instance().Find(id)) resource->Complete(true);
  SoundManager::Instance().PlayOnce(SoundClip::EffectWhistle);
  // The popup waits for secondsToList. The goods are copied into the callback because `recall` no
  // longer exists by then.
  world().service<DelayedCalls>().call(
      *this, {this, [=, goods = recall.Goods] { Popups::ShowMinimapWhistleRewardPopup(goods, onClose); }},
      secondsToList);
  // The new finds arrive separately, so the icons are refreshed whenever they are known,
  // regardless of the popup.
  recall.Next.then(*this,
                   [](const Outcome<Actions::NewFinds>& finds) { MapResources::Instance().RefreshIcons(*finds); });
  // Runs after the resources have been completed. The set also contains the ids of resources that
  // have no object on the map.
  onRecall({recall.Resources.begin(), recall.Resources.end()});
}

}  // namespace talvora
