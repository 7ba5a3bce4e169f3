/*
 * Shows one resource of the map from its record: the models, an icon and the piggy at work. Init
 * finds the record, builds the models, registers the resource and puts a piggy back in place if
 * work was already under way. Later, Collect, Complete and OnRegen update the display; they read
 * the record, so its state has to change before they are called. A click on the icon sends out a
 * piggy or collects the yield, depending on that state. The icon and the smaller picture of the
 * piggy take each other's place.
 */
#include "client/world/objects/MapObjectResource.hpp"

#include <algorithm>
#include <bit>
#include <cmath>

#include "client/actions/map/Gathering.hpp"
#include "client/carts/Cart.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/state/map/CartState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/markers/UIMapIcon.hpp"
#include "client/ui/home/markers/UIMapPiggyIcon.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/world/objects/CartCrew.hpp"
#include "client/world/objects/CollectEffect.hpp"
#include "client/world/objects/FisherPiggy.hpp"
#include "client/world/objects/MapResources.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/app/App.hpp"
#include "engine/nav/NavObstacle.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {

// The models that are visible in each state, for one kind of resource.
struct MapObjectResource::Look {
  Sort Kind = Sort::None;
  // The masks combine values of Model, in which bit i stands for the model in models_[i].
  unsigned Grown = 0;      // before the harvest, even while a piggy is working
  unsigned Harvested = 0;  // right after the harvest
  // Used by Show() while the record is in the Regen state.
  unsigned Regrowing = 0;
};

namespace {

constexpr float IconTowardsCamera = 15;
constexpr float GrowSeconds = 0.6f;
constexpr int StandTries = 11;
constexpr float DegreesBetweenTries = 36;

UIMapIcon::State IconStateOf(MapObjectResource::Record::State state) {
  switch (state) {
    using enum MapObjectResource::Record::State;
    case Collect:
      return UIMapIcon::State::InProgress;
    case Complete:
      return UIMapIcon::State::Complete;
    case Regen:
      return UIMapIcon::State::Regen;
    default:
      return UIMapIcon::State::Ready;
  }
}

// Returns the start and end of the icon's countdown, or zeros if there is none.
std::pair<std::uint64_t, std::uint64_t> CountdownOf(const MapObjectResource::Record& place) {
  using State = MapObjectResource::Record::State;
  if (place.GetState() != State::Collect && place.GetState() != State::Regen) return {};
  return {place.GetStateStartTime(), place.GetStateFinishTime()};
}

}  // namespace

const MapObjectResource::Look& MapObjectResource::GetVisibleModels(Sort kind) {
  // A mask that is left out is 0, so a sheep disappears at the harvest and stays hidden while the
  // record is in Regen.
  static constexpr Look Looks[]{
      {Sort::Wood, Standing, FirstBase, SecondBase},
      {Sort::Mineral, Standing | FirstBase, FirstBase, FirstBase},
      {Sort::Parts, Standing | FirstBase, FirstBase, FirstBase},
      {Sort::Mana, Standing | FirstBase, FirstBase, FirstBase},
      {Sort::Sheep, Standing},
  };
  static constexpr Look Unchanging;  // for fishing spots and farms, which never change
  const auto* look = std::ranges::find(Looks, kind, &Look::Kind);
  return look == std::end(Looks) ? Unchanging : *look;
}

std::span<const char* const> MapObjectResource::ModelSuffixesOf(Sort kind) {
  static constexpr const char* Suffixes[]{"_Resource", "_ResourceBase1", "_ResourceBase2"};
  const Look& look = GetVisibleModels(kind);
  // The width is the position of the highest bit in use, and so the number of suffixes needed.
  // Wood has 1 | 2 | 4 = 7, which gives 3; minerals have 3 | 2 | 2 = 3, which gives 2; kinds
  // without models have 0, which gives none.
  return std::span(Suffixes).first(std::bit_width(look.Grown | look.Harvested | look.Regrowing));
}

void MapObjectResource::Init() {
  record_ = Resources().GetMapObjectResource(UniqueId);
  const Object* icon = object().child("icon");
  // The position is read once, so the icon does not follow an object that moves later.
  iconPosition_ = (icon ? *icon : object()).position();
  BuildModels();
  if (record_) {
    record_->onRegen = {this, &MapObjectResource::OnRegen};
    MapResources::Instance().Add(*this);
  }
  RefreshWorkingPiggy();
  Show();
}

void MapObjectResource::onDestroyed() {
  if (world().isBeingDestroyed()) return;
  // The registry holds plain pointers, so a destroyed resource must not stay in it.
  MapResources::Instance().Remove(*this);
  ReturnToPool(icon_);
  ReturnToPool(piggyIcon_);
}

ItemGroupKind MapObjectResource::GetItemGroupId() const {
  using Id = ItemGroupKind;
  // This relies on both enums having the same order from Wood on: a kind two places after Wood
  // becomes the group two places after Wood. Reordering only one of them breaks the mapping.
  return Id{static_cast<std::int32_t>(Id::Wood) + static_cast<std::int32_t>(Kind) -
            static_cast<std::int32_t>(Sort::Wood)};
}

std::optional<Vec3> MapObjectResource::GetWorkPoint() const {
  const Object* point = Kind == Sort::Fish ? object().child(FisherPiggy::StandName) : &object();
  return point ? std::optional(point->position()) : std::nullopt;
}

Vec3 MapObjectResource::GetIconPoint() const { return MoveTowardsCamera(iconPosition_, IconTowardsCamera); }

Vec3 MapObjectResource::GetIconPointOnScreen() const {
  const Camera* camera = Camera::main(world());
  return camera ? UIManager::Instance().CameraViewportToWorldPoint(*camera, GetIconPoint()) : Vec3(0);
}

void MapObjectResource::SetCarving(bool isCarving) {
  if (auto* obstacle = object().get<NavObstacle>()) obstacle->carving = isCarving;
}

void MapObjectResource::BuildModels() {
  const auto suffixes = ModelSuffixesOf(Kind);
  // Nine consecutive ids get nine different angles. Id 13, for example, leaves a remainder of 4
  // and is turned by 160 degrees.
  const float turn = Kind == Sort::Wood ? static_cast<float>(UniqueId % 9) * 40 : 0;  // makes the trees look different
  for (std::size_t i = 0; i < suffixes.size(); ++i) {
    // Models that already exist are kept. One that cannot be loaded leaves its slot empty, and
    // ShowModels() skips it.
    if (models_[i]) continue;
    Object* model =
        InstancePoolManager::Instance().PopOrInstantiateFromResources(AssetPath + TemplateName + suffixes[i], false);
    if (!model) continue;
    model->setParent(&object(), false);
    // The whole transform is reset, because a model from the pool can still have the values of its
    // last use.
    model->setLocalPosition(Vec3(0));
    model->setLocalRotation(fromEuler({0, turn, 0}));
    model->setLocalScale(Vec3(1));
    models_[i] = model;
  }
}

void MapObjectResource::ShowModels(unsigned models) {
  for (std::size_t i = 0; i < models_.size(); ++i)
    if (models_[i]) models_[i]->setActive(models & (1u << i));
}

void MapObjectResource::Show() {
  // Without a record, IsInState() is false for every state, so the grown models are shown.
  ShowModels(IsInState(Record::State::Regen) ? GetVisibleModels(Kind).Regrowing : GetVisibleModels(Kind).Grown);
}

void MapObjectResource::Hide() { ShowModels(0); }

void MapObjectResource::OnRegen() {
  // Show() goes by the record, which must have left Regen by now for the standing model to appear.
  Show();
  if (Object* model = StandingModel().get()) {
    model->setLocalScale(Vec3(0.1f));
    world().service<Tweens>().play(*model, Tween::scaleTo(*model, Vec3(1), GrowSeconds).with(Ease::OutBack));
  }
  if (const CartCrew* crew = CartCrew::Instance(); crew && crew->CanCarryPiggies() && crew->IsInSight(object()))
    ShowMapIcon(true);
}

void MapObjectResource::Collect(Piggy* piggy) {
  workingPiggy_ = piggy;
  ShowMapIcon(true);
}

void MapObjectResource::Complete(bool destroyPiggyImmediately) {
  // The reference is emptied because the piggy now finds its own way to the cart.
  // RefreshWorkingPiggy() only deploys another one while the reference is empty.
  if (const Ref<Piggy> piggy = std::exchange(workingPiggy_, {})) {
    piggy->CompleteWork();
    if (destroyPiggyImmediately) ReturnToPool(piggy->object());
  }
  ShowMapIcon(true);
  ShowModels(GetVisibleModels(Kind).Harvested);
  // A fishing spot has no models and skips this effect. Its float launches another one in
  // PullIn().
  if (GetVisibleModels(Kind).Grown) TreeCollectEffect::Launch(object().position(), Kind);
}

bool MapObjectResource::ShouldShowIcon() const {
  // Any state other than Ready deserves an icon, provided there is a record. Below this line the
  // state is Ready, so the record exists.
  if (!IsInState(Record::State::Ready)) return bool(record_);
  const std::int32_t piggyId = record_->GetWorkingPiggyId();
  return (Carts().GetCart() && Carts().GetCart()->GetLoadedPiggyCount(piggyId) > 0) ||
         Resources().GetMapPiggyInfoManager().GetMapWorkingPiggyCount(record_->GetMapId(), piggyId) > 0;
}

void MapObjectResource::ShowMapIcon(bool stateRefresh) {
  const bool isNew = !icon_;
  // A new icon has to pass ShouldShowIcon(), which is false without a record, and an existing one
  // is only refreshed on request. Either way, the record is set from here on.
  if (isNew ? !ShouldShowIcon() : !stateRefresh || !record_) return;
  if (isNew) icon_ = MapMarker::Spawn<UIMapIcon>(GetIconPoint());
  if (!icon_) return;
  const auto [start, finish] = CountdownOf(*record_);
  // If Init() fails, the icon goes back to the pool and the picture of the piggy stays as it was.
  if (!icon_->Init(static_cast<std::int32_t>(Kind), UniqueId, UIMapIcon::Sort::Resource,
                   IconStateOf(record_->GetState()), start, finish, {this, &MapObjectResource::CallbackClickMapIcon},
                   isNew ? UIMapIcon::Motion::Appear : UIMapIcon::Motion::Click))
    return ReturnToPool(icon_);
  HideMapPiggyIcon();
}

void MapObjectResource::HideMapIcon() {
  ReturnToPool(icon_);
  // HasWorkingPiggy() also ensures that there is a record, which ShowMapPiggyIcon() uses without
  // checking.
  if (HasWorkingPiggy()) ShowMapPiggyIcon();
}

void MapObjectResource::ShowMapPiggyIcon() {
  if (piggyIcon_) return;
  piggyIcon_ = MapMarker::Spawn<UIMapPiggyIcon>(GetIconPoint());
  if (!piggyIcon_) return;
  const auto [start, finish] = CountdownOf(*record_);
  const auto state =
      IsInState(Record::State::Complete) ? UIMapPiggyIcon::State::Complete : UIMapPiggyIcon::State::InProgress;
  piggyIcon_->Init(record_->GetWorkingPiggyId(), state, start, finish, UIMapPiggyIcon::Motion::Appear);
}

void MapObjectResource::HideMapPiggyIcon() { ReturnToPool(piggyIcon_); }

// A click has an effect only in the states Complete and Ready, so it does nothing while a piggy is
// working or the resource is regrowing.
void MapObjectResource::CallbackClickMapIcon() {
  if (IsInState(Record::State::Complete)) return CollectYield();
  if (IsInState(Record::State::Ready)) start(*this, CartCrew::SpawnPiggy(*this));
}

void MapObjectResource::CollectYield() {
  if (Shortages::Instance().Tell(Actions::CanCollectYield(*record_))) return;
  // The message is prepared before the action is sent, because the record may have changed by the
  // time the reply is handled.
  const Action<> tellIfCartIsTooSmall = CartCrew::MakeMessageIfCartIsTooSmall(*record_);
  const auto reply = Actions::CollectYield(*record_, GetIconPoint(), GetIconPointOnScreen());
  reply.then(*this, [tellIfCartIsTooSmall](const auto& outcome) {
    if (!outcome) return;
    if (!outcome.Value) return tellIfCartIsTooSmall();
    MapResources::Instance().RefreshIcons(outcome.Value->Next);
    Popups::ShowCommonRewardPopup(outcome.Value->Goods, {}, true, true, tellIfCartIsTooSmall);
  });
  // This does not wait for the reply: the piggy leaves and the harvested models appear right away.
  Complete(false);
}

void MapObjectResource::RefreshWorkingPiggy() {
  // If no piggy can be deployed, the reference stays empty and a later call tries again.
  if (HasWorkingPiggy() && !workingPiggy_) workingPiggy_ = DeployPiggy(record_->GetWorkingPiggyId());
}

Piggy* MapObjectResource::DeployPiggy(std::int32_t piggyId) {
  Piggy* piggy = Piggy::Spawn(piggyId, UniqueId);
  if (!piggy) return nullptr;
  const std::optional<Vec3> stand = FindWorkPosition(*piggy);
  // The piggy is taken from the pool before a place is known, because the search uses its
  // navigation agent. Without a place it has to go back.
  if (!stand) {
    ReturnToPool(piggy->object());
    return nullptr;
  }
  piggy->object().setPosition(*stand);
  // The position must be set first, because ResetWork() turns the piggy from where it stands
  // towards the resource.
  piggy->ResetWork(object());
  return piggy;
}

std::optional<Vec3> MapObjectResource::FindWorkPosition(const Piggy& piggy) const {
  if (Kind == Sort::Fish) {
    const std::optional<Vec3> shore = GetWorkPoint();
    return shore ? piggy.FindNearestGround(*shore) : std::nullopt;
  }
  const auto firstAngle = App::current().random().range(std::int64_t{0}, std::int64_t{360});
  Vec3 candidate{0};
  for (int i = 0; i < StandTries; ++i) {
    // The tries go around the resource at the piggy's stopping distance. If the first angle is 50
    // degrees, the next ones are 86 and 122.
    const float angle = glm::radians(static_cast<float>(firstAngle) + static_cast<float>(i) * DegreesBetweenTries);
    candidate = object().position() + piggy.GetStoppingDistance() * Vec3(std::cos(angle), 0, std::sin(angle));
    if (const auto ground = piggy.FindNearestGround(candidate)) return ground;
  }
  // With no ground on any side, the last candidate is used as it is. Only a fishing spot can
  // therefore end up without a position.
  return candidate;
}

}  // namespace talvora
