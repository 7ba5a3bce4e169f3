/*
 * Runs the construction site that stands in for a building's model, from landing to collapse. Init
 * binds the site to a building and its record, and connects to their signals, which then drive
 * rotation, moving, touch and the icon for a finished construction. SetCompletion cuts these
 * connections, detaches the site and starts a routine that returns the object to the pool. Because
 * the object is reused, Init sets the layer, tint, size and connections again each time.
 */
#include "client/village/objects/BuildingConstruction.hpp"

#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/GameState.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/map/Overlays.hpp"
#include "client/village/objects/Staging.hpp"
#include "client/village/placing/Construct.hpp"
#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {
namespace {

constexpr Vec3 SiteIconOffset{0, 4, 0}, SiteShadowScale{1.1f, 1, 1.1f};

}  // namespace

void BuildingConstruction::Init(VillageBuilding& building) {
  villageBuilding_ = building;
  gameDataBuilding_ = building.GameDataBuilding;
  isMove_ = false;
  // The inverse of SetSize: a width of 5 gives size 3, and SetSize(3) scales by 5.
  size_ = gameDataBuilding_->Width() - 2;
  FitToPlot();
  object().setLayerRecursively(Layers::Default);
  // VillageBuilding::SetColor tints the renderers of its children too, so a reused site may still
  // have a tint from its previous building.
  for (Renderer* renderer : object().getAllInChildren<Renderer>(true)) renderer->clearTint();

  // Without this, a second Init would handle each signal twice.
  connections_.clear();
  connections_.push_back(building.OnChangeStateAction.connect({this, &BuildingConstruction::OnStateAction}));
  // Whether shadows are used depends on the performance level, so a new level means deciding
  // again. A site that is being moved stays without a shadow.
  connections_.push_back(GamePerformance::Instance().OnChangePerformance.connect(
      {this, [this](Performance) { SetActiveShadow(!isMove_); }}));
  if (Game().IsMyVillage()) {
    connections_.push_back(
        gameDataBuilding_->OnProgressTimeOver.connect({this, &BuildingConstruction::OnProgressTimeOver}));
    // The time may have run out before the connection was made, so that case is handled here.
    if (IsTimeOver()) OnProgressTimeOver();
  }
  SetActiveShadow(true);
  SetEventHandler();
  if (!Village::Map::Instance().IsInitBuilding()) Play("landing");
}

// Rotates and scales the site to cover the building's cells. Ignores DefaultAngle, which only applies to the building's
// model.
void BuildingConstruction::FitToPlot() {
  const float angle = gameDataBuilding_->GetRotateAngle();
  Vec2 plot(gameDataBuilding_->GetWidthStatus(), gameDataBuilding_->GetHeightStatus());
  // The scale applies to the site's own axes, which a quarter turn exchanges. For example, a plot
  // of 3 by 2 at 90 degrees is swapped to 2 by 3, and the scale becomes (2, 3, 3).
  if (static_cast<int>(angle) % 180 != 0) std::swap(plot.x, plot.y);
  object().setLocalPosition(Vec3(0));
  SetEulerAngle(object(), {0, angle, 0});
  object().setLocalScale({plot.x, std::max(plot.x, plot.y), plot.y});
}

void BuildingConstruction::SetSize(std::int32_t size) {
  size_ = size;
  object().setLocalScale(Vec3(static_cast<float>(size + 2)));
  SetEventHandler();
}

void BuildingConstruction::SetEventHandler() {
  if (AnimationEventHandler* handler = model_->AnimEventHandler()) handler->SetBuildingConstruction(*this);
}

void BuildingConstruction::Play(NameHash state) const {
  if (Animator* animator = model_->AnimatorMain()) animator->play(state);
}

bool BuildingConstruction::IsTimeOver() const { return gameDataBuilding_->IsComplete(Timer::Now()); }

void BuildingConstruction::SetActiveShadow(bool isActive) {
  BuildingShadow* shadow = model_->Shadow();
  if (!shadow) return;
  if (!isActive || !BuildingShadow::AreShadowsEnabled()) return shadow->SetActive(false);
  shadow->UpdateShadow(gameDataBuilding_->MasterDataBuilding()->ConstructionShadowName, SiteShadowScale);
}

// Creates the icon as a child of the building, because the site's uneven scale would distort it.
void BuildingConstruction::SetActiveUiExclamation(bool isActive) {
  if (!isActive) return ReturnToPool(uiExclamation_);
  // Keeps an existing icon, because overwriting the reference would leave nobody to return the old
  // icon to the pool.
  if (isMove_ || uiExclamation_) return;
  Object& building = villageBuilding_->object();
  uiExclamation_ = Village::Overlays::CreateIconExclamation(Village::Overlays::IconNameOf(building), building, Vec3(0),
                                                            {this, &BuildingConstruction::OnClickExclamation});
  // The icon was placed above the building, so move it to 4 units above the top of the site.
  if (uiExclamation_) uiExclamation_->setPosition(GetLinkTopPosition(object(), false) + SiteIconOffset);
}

void BuildingConstruction::OnProgressTimeOver() {
  if (Animator* animator = model_->AnimatorMain()) animator->setBool("isComplete", true);
  SetActiveUiExclamation(true);
}

void BuildingConstruction::OnStateAction(VillageBuilding::StateActions stateAction) {
  using enum VillageBuilding::StateActions;
  if (stateAction == Rotate) FitToPlot();
  if (stateAction == Touch) Play("touch");
  if (stateAction != Move && stateAction != MoveEnd) return;
  // Must change before the next call, because SetActiveUiExclamation creates no icon while isMove_
  // is set. After MoveEnd, the icon returns if the time is over.
  isMove_ = stateAction == Move;
  SetActiveUiExclamation(!isMove_ && IsTimeOver());
  SetActiveShadow(!isMove_);
}

void BuildingConstruction::OnClickExclamation() {
  if (IsTimeOver()) Village::Map::Instance().Contruct->CompleteConstruct(*gameDataBuilding_);
}

void BuildingConstruction::SetCompletion() {
  // Comes first, so that no later signal can bring back the icon or the shadow during the
  // collapse.
  connections_.clear();
  SetActiveUiExclamation(false);
  if (BuildingShadow* shadow = model_->Shadow()) shadow->DestroyShadow();
  // Detach the site, because the building's object may be replaced before the dust has settled.
  object().setParent(villageBuilding_->object().parent());
  start(*this, Remove());
}

Routine BuildingConstruction::Remove() {
  const double begun = world().time().now;
  // Registered before Play, so that the hook already has the action when the state runs. A model
  // without the hook continues immediately.
  const Future<> hasFallen = Village::WaitForTime(model_->AnimatorMain(), "completion", 1);
  Play("completion");
  co_await hasFallen;
  const auto fallen = static_cast<float>(world().time().now - begun);
  // The particles' duration counts from the start of the collapse. If they last 3 seconds and the
  // fall took 1.2, this waits another 1.8.
  co_await forSeconds(GetParticleDuration(object()) - fallen);  // waits until the dust has settled
  Return();
}

void BuildingConstruction::Return() {
  SetActiveUiExclamation(false);
  ReturnToPool(object());
}

}  // namespace talvora
