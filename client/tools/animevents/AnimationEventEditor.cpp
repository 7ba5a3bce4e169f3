/*
 * Spawns a model from the catalogues, poses or plays it, and edits the events of one of its clips.
 * Every change of model goes through Spawn and then SetAnimator, which gives the model an editable
 * copy of its controller. Two selections exist side by side: currentStateName_ decides what the
 * animator shows, and selectClip_ decides whose events are edited. Edits are made in
 * animationEvents_, and ApplyEvents then writes the list to the controller and informs the
 * listeners. The routine in playing_ uses the current animator, so it is stopped before the model
 * or clip changes.
 */
#include "client/tools/animevents/AnimationEventEditor.hpp"

#include <cmath>

#include "client/battle/fighters/Monster.hpp"
#include "client/foundation/components/DragModel.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/fx/animevents/EventList.hpp"
#include "client/fx/effects/Effect.hpp"
#include "client/village/objects/BuildingConstruction.hpp"
#include "engine/base/Format.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {
namespace {

using ModelCatalogues::BuildingData;

// Keeps the order of the catalogue, so a position in the labels is also a valid index into the
// catalogue.
std::vector<std::string> LabelsOf(std::span<const ResourceData> catalogue) {
  std::vector<std::string> labels;
  for (const ResourceData& resource : catalogue) labels.emplace_back(resource.ResourceName);
  return labels;
}

// Lets the user turn the model by dragging. Adds a collider if the model has none.
void MakeTurnable(Object& model) {
  model.add<DragModel>();
  if (model.getInChildren<Collider>()) return;
  const Bounds bounds = meshBoundsOf(model);
  auto& box = model.add<Collider>();
  box.centre = model.toLocal(bounds.centre());
  // The box is scaled together with the model, so the scale is divided out first. A mesh that
  // measures 4 at scale 2 needs a box of size 2.
  box.size = bounds.size() / model.localScale();
}

}  // namespace

// Searches the world on each call and dereferences the result, so the scene must contain an
// editor.
AnimationEventEditor& AnimationEventEditor::Instance() { return *World::current().findFirst<AnimationEventEditor>(); }

void AnimationEventEditor::onStart() {
  std::vector<std::string> buildings;
  for (const BuildingData& building : ModelCatalogues::Buildings()) buildings.emplace_back(building.Name);
  UIEventEditor->SetBuildings(std::move(buildings));
  UIEventEditor->SetItems(LabelsOf(ModelCatalogues::Items()));
  UIEventEditor->SetCarts(LabelsOf(CartCatalogue));
  UIEventEditor->SetMonsters(LabelsOf(ModelCatalogues::Monsters()));
  UIEventEditor->SetUiEffects(LabelsOf(ModelCatalogues::UiEffects()));
  SoundManager::Instance().LoadAdditive([] { World::current().unloadScene("SoundAdditive"); });
  // The initial values of the fields make this the first building at level 1.
  SpawnBuilding();
}

void AnimationEventEditor::SetBuilding(int index) {
  selectBuildingIndex_ = index;
  SetBuildingLevel(1);
}

void AnimationEventEditor::SetBuildingLevel(int level) {
  selectBuildingLevel_ = level;
  SpawnBuilding();
}

// These four functions don't check the index, so it must be a position in the list that onStart
// gave to the UI.
void AnimationEventEditor::SetItem(int index) { SpawnResource(ModelCatalogues::Items()[index]); }
void AnimationEventEditor::SetCart(int index) { SpawnResource(CartCatalogue[index]); }
void AnimationEventEditor::SetMonsters(int index) { SpawnResource(ModelCatalogues::Monsters()[index]); }
void AnimationEventEditor::SetUiEffect(int index) { SpawnResource(ModelCatalogues::UiEffects()[index], false); }

std::string_view AnimationEventEditor::GetBuildingPath(int index, int level) {
  const auto buildings = ModelCatalogues::Buildings();
  if (index < 0 || index >= static_cast<int>(buildings.size()) || level < 1 || level > 6) return "";
  // The comparison serves as the array index: levels 1 to 3 use element 0, and levels 4 to 6 use
  // element 1.
  return buildings[index].PathLevel[level > 3];
}

void AnimationEventEditor::SpawnBuilding() {
  const std::string_view path = GetBuildingPath(selectBuildingIndex_, selectBuildingLevel_);
  if (!Spawn(path)) return;
  objectSpawn_->setLocalScale(Vec3(ModelCatalogues::Buildings()[selectBuildingIndex_].Scale));
  MakeTurnable(*objectSpawn_);
  if (auto* building = objectSpawn_->get<VillageBuilding>()) {
    building->SetLevel(selectBuildingLevel_);
    building->SetEventHandler();
  }
  if (auto* site = objectSpawn_->get<BuildingConstruction>()) site->SetSize(selectBuildingLevel_);
  SetAnimator(path);
}

void AnimationEventEditor::SpawnResource(const ResourceData& resource, bool isTurnable) {
  if (!Spawn(resource.Path)) return;
  if (auto* monster = objectSpawn_->get<Monster>()) monster->setEnabled(false);  // it would change the pose
  if (auto* effect = objectSpawn_->get<Effect>()) effect->IsLoop = true;         // keeps it from ending
  if (isTurnable) MakeTurnable(*objectSpawn_);
  SetAnimator(resource.Path);
}

bool AnimationEventEditor::Spawn(std::string_view path) {
  // Play works with the animator of the old model, so it must end before that model is destroyed.
  playing_.stop();
  if (objectSpawn_) {
    objectSpawn_->setActive(false);
    objectSpawn_->destroy();
  }
  objectSpawn_ = InstanceUtils::SpawnObject(path, ObjectParent.get(), false);
  // Callers must stop on false, because they would otherwise use an empty objectSpawn_.
  return static_cast<bool>(objectSpawn_);
}

void AnimationEventEditor::SetAnimator(std::string_view path) {
  for (const Ref<ModelEye>& eye : Eyes) eye->LookAt(*objectSpawn_);
  animator_ = objectSpawn_->getInChildren<Animator>();
  if (!animator_ || !animator_->controller()) return;

  // Adds an empty entry on the first visit only, so a model that is shown again gets the same copy
  // with the events applied to it. Building levels 1 and 3 have the same path and therefore share
  // one copy.
  const auto [known, isNew] = controllers_.try_emplace(std::string(path));
  if (isNew) {
    known->second = std::make_shared<Controller>(*animator_->controller());
    // Without transitions the animator stays in the state that was asked for, even when
    // PlayAnimation sets parameters that would otherwise lead to another one.
    known->second->removeTransitions();
  }
  controller_ = known->second;
  animator_->setController(controller_);

  std::vector<std::string> states;
  for (const ControllerState& state : controller_->states()) states.push_back(state.name);
  UIEventEditor->SetAnimatorStates(std::move(states), currentStateName_);
  // This routine isn't kept in playing_, so stopping playback doesn't cancel it. It goes through
  // SetAnimatorTime, which does nothing if the animator is running by then.
  start(*this, SetPoseInNextFrame());
}

// Poses the model one frame later, because some models start an animation when they are created.
Routine AnimationEventEditor::SetPoseInNextFrame() {
  co_await nextFrame();
  SetAnimatorTime(playTime_);
}

void AnimationEventEditor::SetAnimatorState(std::string_view stateName) {
  const int state = controller_ ? controller_->stateIndex(stateName) : -1;
  if (state < 0) return;
  // Must be set before SelectClip, which poses the model in the state named here.
  currentStateName_ = stateName;
  SelectClip(state);
}

void AnimationEventEditor::SetBuildingAnimation(int index) {
  if (controller_ && index >= 0 && index < static_cast<int>(controller_->states().size())) SelectClip(index);
}

// Needs a controller and an index within its states; both callers check this.
void AnimationEventEditor::SelectClip(int index) {
  playing_.stop();
  CloseTimelineMenu();  // it belongs to a frame of the previous clip
  selectClip_ = index;
  const Clip& clip = *controller_->states()[index].clip;
  // This is a copy. Changes to it reach the controller only through ApplyEvents.
  animationEvents_ = clip.events;
  SetPose(0);
  UIEventEditor->SetTimeline(clip, animationEvents_);
}

void AnimationEventEditor::SetPose(float value) {
  playTime_ = value;
  if (!animator_) return;
  // Speed 0 holds the model at the requested time. It also makes IsPlayAnimator return false,
  // which ends the loop in Play.
  animator_->speed = 0;
  PlayCurrentState();
}

// Stops looping effects first, because their events may have changed.
void AnimationEventEditor::PlayCurrentState() {
  if (auto* handler = animator_->object().get<AnimationEventHandler>()) handler->DeactiveLoopFx();
  animator_->play(currentStateName_, playTime_);
}

void AnimationEventEditor::SetAnimatorTime(float value) {
  // Play moves the timeline cursor in every frame. If such a move led back to SetPose, it would
  // set the speed to 0 and halt the playback.
  if (!IsPlayAnimator()) SetPose(value);
}

void AnimationEventEditor::PlayAnimation() {
  if (!animator_ || selectClip_ < 0) return;
  const Clip& clip = *controller_->states()[selectClip_].clip;
  // Some components of the models read these parameters.
  animator_->setBool("isProcess", clip.name == "active");
  animator_->setInteger("State", 100);
  animator_->setBool("Move", true);
  // Ensures that only one routine moves the cursor. A stopped routine doesn't reach the end of
  // Play, where playTime_ is set to 0, so playing again midway restarts from the same time.
  playing_.stop();
  playing_ = start(*this, Play(clip.loop));
}

void AnimationEventEditor::StopAnimation() {
  // The loop in Play sees the speed at its next check, then resets the cursor and playTime_.
  if (animator_) animator_->speed = 0;
}

Routine AnimationEventEditor::Play(bool isLoop) {
  PlayCurrentState();
  co_await endOfFrame();  // wait until the state has been entered
  // The loop's condition tests the speed, so it has to be set first.
  animator_->speed = 1;
  while (IsPlayAnimator()) {
    const StateInfo state = animator_->currentState();
    const float time = state.normalizedTime;
    // Ends when the animator has left the state, or when a clip that doesn't loop has reached its
    // end.
    if (!state.is(currentStateName_) || (!isLoop && time >= 1)) break;
    // The time of a looping clip keeps growing past 1, so only the fraction is shown: 2.25 puts
    // the cursor at 0.25.
    UIEventEditor->SetTimelineCursor(isLoop ? time - std::floor(time) : time);
    co_await nextFrame();
  }
  // Reset the cursor while the animation is still playing. Later, moving the cursor would also move the model to its
  // first pose.
  UIEventEditor->SetTimelineCursor(0);
  playTime_ = 0;
  StopAnimation();
}

// Writes the whole list, so it needs a selected clip. AddAnimationEvent checks for one; the
// functions that take an index find the list empty until SelectClip has filled it, and at() throws
// or the range check returns.
void AnimationEventEditor::ApplyEvents() {
  controller_->setEvents(controller_->states()[selectClip_].fullHash, animationEvents_);
  OnAnimationEventChange(animationEvents_);
}

void AnimationEventEditor::AddAnimationEvent(float time) {
  if (selectClip_ < 0) return;
  const AnimationEvent event{time, EventList::Events::Instance().FunctionNames().front(), ""};
  // The event is added only when the popup calls back, so closing it without a result leaves the
  // list unchanged.
  UIEventPopup->Open(event, {this, [this, time](const std::string& function, const std::string& arguments) {
                               animationEvents_.push_back({time, function, arguments});
                               ApplyEvents();
                             }});
}

void AnimationEventEditor::SelectAnimationEvent(int index) {
  UIEventPopup->Open(animationEvents_.at(index),
                     {this, [this, index](const std::string& function, const std::string& arguments) {
                        // Reads the time when the popup calls back, so a move made in the meantime
                        // is kept.
                        animationEvents_.at(index) = {animationEvents_.at(index).time, function, arguments};
                        ApplyEvents();
                      }});
}

void AnimationEventEditor::DeleteAnimationEvent(int index) {
  if (index < 0 || index >= static_cast<int>(animationEvents_.size())) return;
  // Later events move down by one: after deleting index 1, the former index 2 becomes 1. Indices
  // from before the call are then out of date.
  animationEvents_.erase(animationEvents_.begin() + index);
  ApplyEvents();
}

void AnimationEventEditor::CopyAnimationEvent(int index) {
  // The copy has the same time as the original and goes to the end, so existing indices stay
  // valid.
  animationEvents_.push_back(AnimationEvent(animationEvents_.at(index)));
  ApplyEvents();
}

void AnimationEventEditor::UpdateAnimationEvents(int index, float time) {
  // The list isn't sorted again, so an event keeps its index while it is moved past others.
  animationEvents_.at(index).time = time;
  ApplyEvents();
}

void AnimationEventEditor::OpenTimelineMenu(Vec2 screenPosition, float time) {
  RectTransform& menu = *rectOf(TimelineMenu->object());
  // The anchored position is relative to the parent, so the screen position is converted to the
  // parent's coordinates.
  menu.setAnchoredPosition(menu.parentRect()->fromScreen(screenPosition));
  TimelineMenu->Open(time);
}

void AnimationEventEditor::CloseTimelineMenu() { TimelineMenu->object().setActive(false); }
bool AnimationEventEditor::IsPopupOpen() const { return UIEventPopup->IsShown(); }

std::string AnimationEventEditor::ToTimeString(float time) {
  const float seconds = std::floor(time);
  // Rounding matters because the fraction is inexact. At 30 frames per second, 2.1 seconds may
  // give 2.9999 frames, which becomes 3 and is shown as 2:03.
  return formatText("{0}:{1:D2}", static_cast<int>(seconds),
                    static_cast<int>(std::nearbyint((time - seconds) * Clip::frameRate)));
}

}  // namespace talvora
