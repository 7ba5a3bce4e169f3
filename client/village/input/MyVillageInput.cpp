/*
 * Decides who receives each touch in the village. A finger that lands on the selected building is
 * kept in buildingFinger_ and drives Construct until it lifts, while other fingers drive the
 * camera. OnFingerDown() also records how the touch began, and OnFingerTap() reads those flags to
 * tell a tap on the UI from one on the scene. A tap on the scene clears the selection, clicks the
 * object under the finger and plays an effect for the terrain.
 */
#include "client/village/input/MyVillageInput.hpp"

#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/state/GameState.hpp"
#include "client/village/input/CameraController.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/placing/Construct.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {
namespace {

// Links the tag of a touched object to its reaction. With an empty ParticleName, only the sound
// plays.
struct TerrainEffect {
  std::string_view Tag, ParticleName;
  SoundClip SoundIndex;
  std::string_view Place = {};  // child object where the effect appears; if empty, it appears at the tapped point
};

const TerrainEffect TerrainEffects[]{
    {"Grass", "Effect/Village/fx_touch_grass", SoundClip::EffectMyvilGrassReaction},
    {"Ground", "Effect/Village/fx_touch_ground", SoundClip::EffectMyvilDirtReaction},
    {"Sea", "Effect/Village/fx_touch_water", SoundClip::EffectMyvilWaterReaction},
    {"Volcano", "Effect/Village/fx_volcano_touch", SoundClip::EffectMyvilMagmaReaction, "Plume"},
    {"Snow", "Effect/Village/fx_touch_ice", SoundClip::EffectMyvilSnowReaction},
    {"Stone", "Effect/Village/fx_touch_ground", SoundClip::EffectMyvilStoneReaction},
    {"Smoke", "", SoundClip::EffectMyvilSmokeReaction},
};

// Finds the tutorial's target under the finger, even if it is behind another object.
VillageObject* FindTarget(World& world, Vec2 position, const std::string& name) {
  for (const RayHit& hit : world.service<Physics>().raycastAll(Camera::main(world)->ray(position))) {
    auto* object = hit.collider->object().getInParents<VillageObject>();
    // Objects that can't be clicked or have no action target are passed over, and the search goes
    // on along the ray.
    const EventActionTarget* target = object && object->IsCanClick() ? object->ActionTarget() : nullptr;
    if (target && target->Name == name) return object;
  }
  return nullptr;
}

bool HasSeveralFingers() { return Gestures::current().fingers().size() > 1; }

}  // namespace

using Village::Map;

void MyVillageInput::onEnabled() {
  // Each connection must be stored in connections_, the list that onDisabled() clears.
  Gestures& gestures = Gestures::current();
  connections_.push_back(gestures.fingerDown.connect({this, &MyVillageInput::OnFingerDown}));
  connections_.push_back(gestures.fingerUp.connect({this, &MyVillageInput::OnFingerUp}));
  connections_.push_back(gestures.fingerHeldDown.connect({this, &MyVillageInput::OnFingerHeldDown}));
  connections_.push_back(gestures.fingerTap.connect({this, &MyVillageInput::OnFingerTap}));
  connections_.push_back(gestures.soloDrag.connect({this, &MyVillageInput::OnSoloDrag}));
  connections_.push_back(gestures.pinch.connect({this, &MyVillageInput::OnPinch}));
}

void MyVillageInput::OnFingerDown(const Finger& finger) {
  const Map& map = Map::Instance();
  // These flags are set before the early return because OnFingerTap() needs them for touches on
  // the UI too. A touch on UIBlockTouch doesn't count as a GUI touch. It sets the skip flag
  // instead, so its tap still reaches Construct but no object.
  IsFingerTapSkip = finger.overUi && finger.uiTag == "UIBlockTouch";
  isFingerDownGui_ = finger.overUi && !IsFingerTapSkip;
  isTapForScene_ = false;
  if (finger.overUi) return;
  // While one finger holds the building, a second one goes to the camera even if it lands on the
  // building.
  if (buildingFinger_ || !map.Contruct->IsOnSelectedBuilding(finger.position))
    return map.MapCamera->OnFingerDown(finger);
  SetBuildingFinger(finger);
  map.Contruct->OnFingerDown(finger);
}

// Always inform the camera, because the finger may have dragged the view before a long press picked up a building.
void MyVillageInput::OnFingerUp(const Finger& finger) {
  const Map& map = Map::Instance();
  map.MapCamera->OnFingerUp(finger);
  // False if no finger holds a building, since an empty optional equals no index. Lifting another
  // finger leaves the building held.
  if (buildingFinger_ == finger.index) {
    buildingFinger_.reset();
    map.Contruct->OnFingerUp(finger);
  }
  if (!HasSeveralFingers()) map.Contruct->OnAllFingersUp();
  // After a pinch, the remaining finger continues to drag from its current position.
  for (const Finger& other : Gestures::current().fingers())
    if (other.index != finger.index && other.index != buildingFinger_ && !other.startedOverUi)
      map.MapCamera->OnFingerDown(other);
}

void MyVillageInput::OnFingerHeldDown(const Finger& finger) {
  const Map& map = Map::Instance();
  if (isFingerDownGui_ || finger.overUi || HasSeveralFingers() || !Game().IsMyVillage()) return;
  // Once the view is being dragged, a pause of the finger must not pick up a building.
  if (map.MapCamera->CurrentState() != Village::CameraController::State::Drag) map.Contruct->OnFingerHeldDown(finger);
}

void MyVillageInput::OnSoloDrag(Vec2) {
  const Map& map = Map::Instance();
  // Tests whether a finger is set, not its value, so index 0 counts as well.
  buildingFinger_ ? map.Contruct->OnSoloDrag() : map.MapCamera->OnSoloDrag();
}

void MyVillageInput::OnPinch(float scale) { Map::Instance().MapCamera->OnPinch(scale); }

// The order matters. Construct hears of the tap before the checks that can end it. The skip flag
// is cleared as it is read, so it affects one tap. A tap on the UI just hides the prompts, unless
// an icon has called PassTapToScene(). Deselect() runs before Click(), or it would undo the new
// selection.
void MyVillageInput::OnFingerTap(const Finger& finger) {
  const Map& map = Map::Instance();
  if (HasSeveralFingers()) return;
  if (finger.missedUi) return Refusal::log("tap on the village", "the UI element there has just disappeared");
  map.Contruct->OnFingerTap(finger);
  if (std::exchange(IsFingerTapSkip, false)) return;
  if ((finger.overUi || isFingerDownGui_) && !isTapForScene_) return map.HidePrompts();
  map.Deselect();
  Click(finger.position);
  PlayTerrainEffect(finger.position);
}

// Objects are clicked only while Construct is idle; otherwise the tap just hides the prompts. If
// TargetName is "Mill", a Mill behind another object is found first. Failing that, the usual pick
// applies: an object named "Well" is refused, but one without an action target still gets its
// click.
void MyVillageInput::Click(Vec2 position) const {
  Map& map = Map::Instance();
  const bool isIdle = map.Contruct->CurrentState() == Village::Construct::State::Idle;
  VillageObject* object = isIdle && TargetName ? FindTarget(world(), position, *TargetName) : nullptr;
  if (isIdle && !object) object = map.GetVillageObject(position, false);
  const bool isBush = object && object->ObjectType == VillageObject::Type::Bush;
  const EventActionTarget* target = object ? object->ActionTarget() : nullptr;
  if (object && TargetName && target && target->Name != *TargetName) {
    Refusal::log(object->object(), "the tutorial waits for " + *TargetName);
  } else if (object) {
    auto* building = dynamic_cast<VillageBuilding*>(object);
    // Set before OnClick(), so the building's handler already finds it selected. Buildings in a
    // friend's village are not stored here.
    if (building && Game().IsMyVillage()) map.SelectBuilding = building;
    object->OnClick(position);
  }
  // A tap on a bush opens a prompt of its own, which hiding the prompts here would close again.
  if (!isBush) map.HidePrompts();
}

// Casts its own ray, so the terrain reacts even if no object was clicked. Tags that aren't in the
// table do nothing.
void MyVillageInput::PlayTerrainEffect(Vec2 position) const {
  const auto hit = world().service<Physics>().raycast(Camera::main(world())->ray(position));
  if (!hit) return;
  const Object& touched = hit->collider->object();
  const auto* effect = std::ranges::find(TerrainEffects, touched.tag, &TerrainEffect::Tag);
  if (effect == std::end(TerrainEffects)) return;
  // Place names a child of the touched object's parent, so the collider and the effect's anchor
  // are siblings. If there is no such child, the effect appears at the tapped point.
  const Object* place = effect->Place.empty() ? nullptr : touched.parent()->child(effect->Place);
  if (!effect->ParticleName.empty())
    InstanceUtils::SpawnParticle(effect->ParticleName, &object(), place ? place->position() : hit->point, true);
  SoundManager::Instance().PlayOnce(effect->SoundIndex);
}

}  // namespace talvora
