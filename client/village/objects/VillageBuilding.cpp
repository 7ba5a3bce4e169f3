/*
 * Binds a village object to a building record and keeps its looks in step with it. Init shows the
 * record and connects to its signals. Later changes arrive in OnRecordStateChanged, which applies
 * them immediately or, after a construction, when the scaffold has fallen. OnChangeState then
 * selects the model, shadow, construction site or disabled look. Taps lead to Touch, which can
 * focus the camera and call a handler after a delay. Moves and rotations are announced through
 * OnChangeStateAction, which the construction site follows.
 */
#include "client/village/objects/VillageBuilding.hpp"

#include <stdexcept>

#include "client/actions/village/Buildings.hpp"
#include "client/foundation/GameLayers.hpp"
#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/helpers/Utils.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/time/Scheduler.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/fx/behaviours/SmallAnimators.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/GameState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/items/UIMapItemBase.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/village/input/CameraController.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/map/Overlays.hpp"
#include "client/village/objects/AnimatorHashes.hpp"
#include "client/village/objects/Model.hpp"
#include "client/village/placing/Construct.hpp"
#include "engine/app/App.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {
namespace {

using Status = BuildingState::Building::State;

constexpr int LevelModels = 6;
constexpr float ScaffoldFallSeconds = 0.4f;

bool IsBeingBuilt(Status status) { return status == Status::Setup || status == Status::Upgrading; }
bool IsJustBuilt(Status status) { return status == Status::SetupComplete || status == Status::UpgradeComplete; }

// Removes the list of levels from a model's name. For example, "Kitchen_01_02_03" becomes "Kitchen_".
std::string RemoveLevels(std::string name) {
  for (const std::string_view levels : {"01_02_03", "04_05_06"})
    if (const auto at = name.find(levels); at != std::string::npos) name.erase(at, levels.size());
  return name;
}

void SetFlag(EventActionTarget& target, EventActionTarget::ObjectStatus flag, bool isSet) {
  isSet ? target.Set(flag) : target.Reset(flag);
}

}  // namespace

using namespace Village::AnimatorHashes;

void VillageBuilding::onCreated() {
  VillageObject::onCreated();
  shadow_ = object().get<BuildingShadow>();
  if (Object* spawner = object().child("UIMapItemBase")) mapItemBase_ = spawner->get<UIMapItemBase>();
  if (mapItemBase_ && actionTarget_) mapItemBase_->ActionTargetName = actionTarget_->Name;
}

void VillageBuilding::onDisabled() {
  // An object that is no longer active must not react to its old record. Init makes the
  // connections again.
  connections_.clear();
  if (Exclamation) Exclamation->setActive(false);
}

void VillageBuilding::Init(BuildingState::BuildingPtr building) {
  isInit_ = isOnClickFocus_ = false;
  isProcessClick_ = isPlayAnimatorTouch_ = true;
  connections_.clear();
  // A routine left over from the previous record would otherwise update the object in the middle
  // of its new use.
  finishing_.stop();
  GameDataBuilding = std::move(building);
  Building& record = *GameDataBuilding;
  ObjectType = Type::Building;
  resourceName_ = record.GetResourceName();
  OnChangeStateAction(StateActions::None);

  object().setLayerRecursively(Layers::Default);
  // CreateDisableObject keeps an existing object, so one left by the previous building must go
  // first.
  DestroyDisableObject();
  for (const auto& [name, fx] : fx_)
    if (fx) fx->setActive(false);
  UpdatePosition();
  UpdateRotate();
  SetLevel(record.Level);
  SetActiveShadow(true);
  SetEventHandler();
  SetColor({});
  SetAnimatorIdleIndex();
  if (mapItemBase_) mapItemBase_->ClearItems();
  Game().IsMyVillage() ? InitMyVillage() : InitFriendVillage();

  Listen(record.OnChangeState, {this, &VillageBuilding::OnRecordStateChanged});
  Listen(record.OnChangeProcess, {this, &VillageBuilding::OnChangeProcess});
  Listen(record.OnChangeProcessComplete, {this, &VillageBuilding::OnChangeProcessComplete});
  // During construction the site shows its own shadow, so the building's shadow stays off at every
  // performance level.
  Listen(GamePerformance::Instance().OnChangePerformance,
         {this, [this](Performance) { SetActiveShadow(!IsBeingBuilt(GameDataBuilding->Status)); }});
  // The signals connected above report later changes, so the status that the record already has is
  // applied here.
  OnChangeState(record.Status);
  isInit_ = true;
}

bool VillageBuilding::IsDungeon() const { return GameDataBuilding && Master().Type == BuildingType::Dungeon; }

UIMapItemBase& VillageBuilding::MapItemBase() const {
  if (!mapItemBase_) throw std::logic_error("the model " + object().name + " lacks the style \"yielding\"");
  return *mapItemBase_;
}

bool VillageBuilding::isRemoveItemAllPending() const { return mapItemBase_ && mapItemBase_->isRemoveItemAllPending(); }

// When a construction is complete, shows the new model only after the scaffold has fallen.
void VillageBuilding::OnRecordStateChanged(Status state) {
  if (IsJustBuilt(state)) {
    OnChangeState(state);
    // If this returns false, no routine starts, and the next change to Normal updates the building
    // immediately.
    if (Village::Map::Instance().RemoveBuildingConstruction(UniqueId())) finishing_ = start(*this, WaitForScaffold());
  } else if (state != Status::Normal || !finishing_.running()) {
    // A change to Normal while the routine runs is left to the routine, which reads the record
    // when the wait ends. Another status, such as a new upgrade, cancels the wait and is applied
    // at once.
    finishing_.stop();
    UpdateFromRecord();
  }
}

Routine VillageBuilding::WaitForScaffold() {
  co_await forSeconds(ScaffoldFallSeconds);
  UpdateFromRecord();
}

void VillageBuilding::UpdateFromRecord() {
  Village::Map& map = Village::Map::Instance();
  const Building& record = *GameDataBuilding;
  // Only the object that the map holds under this ID may change the map. Other objects for the
  // same record just update their own looks below.
  if (record.Level != level_ && map.GetPlacedBuilding(UniqueId()) == this) {
    // Another resource name means another model, which this object can't show. The map takes over,
    // and the remaining steps are skipped.
    if (record.GetResourceName() != resourceName_) return map.UpgradeBuildingNew(*this);
    map.PlaceBuilding(*this);  // because the new level may cover more cells
  }
  SetLevel(record.Level);
  OnChangeState(record.Status);
}

// SetupComplete and UpgradeComplete have no branch here, so they only change the flags. The model
// therefore stays hidden after a construction until the status is Normal.
void VillageBuilding::OnChangeState(Status state) {
  if (state == Status::Normal) {
    ShowNormalState();
  } else if (IsBeingBuilt(state)) {
    Village::Map& map = Village::Map::Instance();
    SetActiveModel(false);
    SetActiveShadow(false);
    UpdatePosition();
    map.CreateBuildingConstruction(*this);
    map.Grid().MarkBuilding(*GameDataBuilding);
    // Hides the icon for completed processes during the upgrade. ShowNormalState restores it from
    // the record's count.
    if (state == Status::Upgrading) OnChangeProcessComplete(0);
  } else if (state == Status::Inventory || state == Status::Prepare) {
    object().setLayerRecursively(GameLayers::Fx);
    SetActiveModel(true);
    SetActiveShadow(false);
    if (animatorMain_) animatorMain_->setBool(BoolIsEnable, true);  // or the building would seem to be asleep
  } else if (state == Status::Disable) {
    SetActiveModel(true);
    CreateDisableObject(Master().InactivationFileName01);
    // A fallback: it has an effect only if the first name is empty or its object couldn't be
    // spawned, because CreateDisableObject keeps the object it has.
    CreateDisableObject(Master().InactivationFileName02);
  }
  if (!actionTarget_) return;
  // The flag also covers the time between completion and Normal, while the scaffold is falling.
  SetFlag(*actionTarget_, EventActionTarget::UnderConstruction,
          IsBeingBuilt(state) || IsJustBuilt(state) || state == Status::Prepare);
  SetFlag(*actionTarget_, EventActionTarget::Disabled, state == Status::Disable);
}

void VillageBuilding::ShowNormalState() {
  object().setLayerRecursively(Layers::Default);
  SetActiveModel(true);
  SetActiveShadow(true);
  if (animatorMain_) {
    animatorMain_->setBool(BoolIsEnable, true);
    animatorMain_->setInteger(IntIdleIndex, idleIndex_);
  }
  DestroyDisableObject();
  // The process flag is false outside Normal, and an upgrade hides the icon, so both are derived
  // again from the record's counts.
  OnChangeProcess(GameDataBuilding->ProcessCount());
  OnChangeProcessComplete(GameDataBuilding->ProcessCompleteCount());
}

void VillageBuilding::OnChangeProcess(std::int32_t count) {
  if (animatorMain_) animatorMain_->setBool(BoolIsProcess, count >= 1 && GameDataBuilding->Status == Status::Normal);
}

void VillageBuilding::OnChangeProcessComplete(std::int32_t count) { SetActiveExclamation(count >= 1); }

void VillageBuilding::SetActiveModel(bool isActive) {
  if (model_) model_->setActive(isActive);
}

void VillageBuilding::SetLevel(std::int32_t level) {
  // Stored before the early return, because the shadow's name and the comparison in
  // UpdateFromRecord need the level even for buildings without upgrades.
  level_ = level;
  if (GameDataBuilding && Master().Upgrade == BuildingRow::UpgradeType::None) return;
  const std::string name = RemoveLevels(Village::Overlays::IconNameOf(object())) + "0";
  // The parts add up. For "Kitchen_01_02_03(Clone)" the prefix is "Kitchen_0", so level 2 shows
  // Kitchen_01 and Kitchen_02 and hides Kitchen_03 to Kitchen_06. Levels above 6 show all parts
  // that exist.
  for (int number = 1; number <= LevelModels; ++number)
    if (Object* part = object().descendant(name + std::to_string(number))) part->setActive(number <= level);
}

void VillageBuilding::SetEventHandler() {
  if (auto* handler = model_ ? model_->get<AnimationEventHandler>() : nullptr) handler->SetBuilding(*this);
}

void VillageBuilding::SetAnimatorIdleIndex() {
  if (!animatorMain_ || !animatorMain_->hasParameter(IntIdleCount, ParameterKind::Int)) return;
  const auto* weights = object().get<AnimatorIdleRandPer>();
  const std::int64_t count = animatorMain_->getInteger(IntIdleCount);
  // Indexes start at 1, so a draw of 0 gives index 1. The model's AnimatorIdleRandPer, if it has
  // one, supplies the weights. The choice is stored, so that ShowNormalState can set the same
  // index again.
  idleIndex_ = 1 + (weights ? Utils::RandPer(weights->Percents())
                            : static_cast<std::int32_t>(App::current().random().range(std::int64_t{0}, count)));
  animatorMain_->setInteger(IntIdleIndex, idleIndex_);
}

void VillageBuilding::CreateDisableObject(const std::string& fileName) {
  if (objectDisable_ || fileName.empty()) return;
  objectDisable_ = InstanceUtils::SpawnObject("Bush/Prefabs/" + fileName, &object(), false);
}

void VillageBuilding::DestroyDisableObject() {
  if (objectDisable_) objectDisable_->destroy();
  objectDisable_ = nullptr;
}

void VillageBuilding::SetActiveExclamation(bool active) {
  // Created when first needed, and then only switched on and off. A tap on the icon counts as a
  // tap on the building.
  if (active && !Exclamation)
    Exclamation = Village::Overlays::CreateIconExclamation(Village::Overlays::IconNameOf(object()), object(), Vec3(0),
                                                           {this, [this] { OnClick(Vec2(0)); }});
  if (Exclamation) Exclamation->setActive(active);
}

void VillageBuilding::SetActiveShadow(bool isActive) {
  if (!shadow_) return;
  if (!isActive || !BuildingShadow::AreShadowsEnabled()) return shadow_->SetActive(false);
  const Footprint cells = GetFootprint();
  // The name depends on level_, so SetLevel must run first, as it does in Init. A footprint of 3
  // by 2 cells gives the scale (3, 1, 2).
  shadow_->UpdateShadow(Master().GetShadowName(level_), Vec3(cells.Width, 1, cells.Height));
}

Footprint VillageBuilding::GetFootprint() const { return GameDataBuilding->GetFootprint(); }

bool VillageBuilding::IsContains(GridPoint point) const {
  const Footprint cells = GetFootprint();
  // The far edges are excluded: with X = 4 and Width = 3, the building covers 4, 5 and 6, but not
  // 7.
  return point.X >= cells.X && point.X < cells.X + cells.Width && point.Z >= cells.Z &&
         point.Z < cells.Z + cells.Height;
}

void VillageBuilding::UpdatePosition(Vec3 offset) {
  object().setPosition(Village::Map::Instance().Grid().GetBuildingCenterPosition(GetFootprint()) + offset);
}

void VillageBuilding::UpdateGameDataPosition() {
  // The opposite of UpdatePosition: derives the record's cell from where the object stands now.
  const GridPoint corner = Village::Ground::TerrainToGridPoint(object().position(), *GameDataBuilding);
  GameDataBuilding->SetPosition(corner.X, corner.Z);
}

float VillageBuilding::GetAngle() const {
  return GameDataBuilding->GetRotateAngle() + static_cast<float>(DefaultAngle);
}

// Rotates the whole object, so that its collider and attachment points match the model.
void VillageBuilding::UpdateRotate() {
  // These buildings keep their current angle, and no Rotate action is sent for them.
  if (Master().IsDecoLink()) return;
  SetEulerAngle(object(), {0, GetAngle(), 0});
  OnChangeStateAction(StateActions::Rotate);
}

void VillageBuilding::SetColor(Colour color) {
  // Avoids a walk through all the renderers when the tint stays the same.
  if (color == color_) return;
  color_ = color;
  for (Renderer* renderer : object().getAllInChildren<Renderer>(true)) renderer->setTint(color);
}

void VillageBuilding::SetMove() {
  object().setLayerRecursively(GameLayers::Fx);
  SetActiveShadow(false);
  OnChangeStateAction(StateActions::Move);
}

void VillageBuilding::SetMoveEnd() {
  object().setLayerRecursively(Layers::Default);
  // The building's own shadow stays off during construction. The site restores its shadow itself
  // when it receives MoveEnd.
  if (!IsBeingBuilt(GameDataBuilding->Status)) SetActiveShadow(true);
  OnChangeStateAction(StateActions::MoveEnd);
}

void VillageBuilding::PlayFx(const std::string& name) {
  // A reference into the map, so an effect spawned below is kept for the next call. If the effect
  // has been destroyed, it is spawned again.
  Ref<Object>& fx = fx_[name];
  if (!fx) {
    fx = InstanceUtils::SpawnObject("Effect/Village/" + name, &object(), false);
    return;
  }
  // Switching the object off and on restarts an effect that was played before.
  fx->setActive(false);
  fx->setActive(true);
}

void VillageBuilding::ActiveObject(std::string_view objectName, bool isActive) {
  Ref<Object>& child = childCaches_[std::string(objectName)];
  // A name that isn't found stays null in the cache, so the next call searches again.
  if (!child) child = object().descendant(objectName);
  if (child) child->setActive(isActive);
}

bool VillageBuilding::IsCanClick() const {
  const VillageGrid::Cell* cell = Village::Map::Instance().Grid().GetCell(GameDataBuilding->X, GameDataBuilding->Y);
  // Only the cell at the record's X and Y is checked for a bush. Without a cell there, the tap is
  // allowed.
  return !cell || cell->BushId == 0;
}

void VillageBuilding::OnClickMyVillage(Vec2 position) {
  Village::Map& map = Village::Map::Instance();
  Building& record = *GameDataBuilding;
  if (record.Status == Status::Disable) {
    Shortages::Instance().PromptUnlock(record.UniqueId);
  } else if (record.Status == Status::Normal) {
    // Ignores the tap while the item spawner still holds items, or until the fallen scaffold has
    // made way for the new model.
    if ((mapItemBase_ && mapItemBase_->GetItemCount() > 0) || finishing_.running()) return;
    // Must come before Touch, which moves the camera.
    if (isOnClickFocus_) map.MapCamera->SaveCameraPosition();
    // The building bounces only when it has no processes.
    Touch(record.ProcessCount() == 0, position);
  } else if (IsBeingBuilt(record.Status)) {
    // If the time is already over, the tap completes the construction instead of opening the
    // timer.
    if (record.IsComplete(Timer::Now())) return map.Contruct->CompleteConstruct(record);
    OnChangeStateAction(StateActions::Touch);
    Village::Overlays::ShowUiBuildTime(*this);
  }
}

void VillageBuilding::OnClickFriendVillage(Vec2 position) {
  if (GameDataBuilding->Status == Status::Normal) Touch(true, position);
}

void VillageBuilding::Touch(bool bounces, Vec2 position) {
  if (bounces && isPlayAnimatorTouch_ && animatorMain_) animatorMain_->setTrigger(TriggerTouch);
  // Without focus, a tap ends after the bounce, and neither the camera nor the main display
  // changes.
  if (!isOnClickFocus_) return;
  Village::Map& map = Village::Map::Instance();
  // The object may have returned to the pool in the meantime, or show another building.
  Scheduler::CallWaitForSeconds(UiOpenDelay, {map, [self = Ref(this), record = GameDataBuilding, position,
                                                    blocked = UIManager::Instance().BlockInput()] {
                                                const bool isThere = self && self->isActiveAndEnabled();
                                                // The camera has already turned to this place, so
                                                // the focus must be given back even if the building
                                                // is gone.
                                                if (!isThere || self->GameDataBuilding != record) return ReturnFocus();
                                                Game().IsMyVillage() ? self->OnClickMyVillageAnimationEnd(position)
                                                                     : self->OnClickFriendVilageAnimationEnd(position);
                                              }});
  Village::Overlays::HideMainDisplay();
  map.MapCamera->SetLookAtPosition(object().position(), true);
  map.MapCamera->SetFollowDistance();
}

void VillageBuilding::ReturnFocus() { Village::Map::Instance().MapCamera->ReturnFocus(); }

void VillageBuilding::OnClickUnlock() {
  Village::Map& map = Village::Map::Instance();
  // If the map's construct refuses, neither the effect nor the sound is played.
  if (!map.Contruct->EnableBuilding(UniqueId())) return;
  // Attached to the map, so the effect doesn't depend on this building's object staying active.
  InstanceUtils::SpawnParticle("Effect/Building/fx_building_active", &map.object(), object().position(), true);
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiLevelUp);
}

}  // namespace talvora
