#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "client/tools/animevents/ModelCatalogues.hpp"
#include "client/tools/animevents/ModelEye.hpp"
#include "client/tools/animevents/UIAnimationEventEditor.hpp"
#include "client/tools/animevents/UIEventEditorPopup.hpp"
#include "client/tools/animevents/UITimelineMenu.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

// Places a model, poses it at any point of its clips, plays them, and changes their animation events. An event goes by
// its place in the array that OnAnimationEventChange tells. The changes last as long as the scene.
class AnimationEventEditor : public Component {
 public:
  using Events = std::vector<AnimationEvent>;

  static AnimationEventEditor& Instance();

  // Each takes a place in its list and puts that model in place of the last one.
  void SetBuilding(int index);       // at level 1
  void SetBuildingLevel(int level);  // 1 to 6
  int SelectBuildingIndex() const { return selectBuildingIndex_; }
  void SetItem(int index);
  void SetCart(int index);
  void SetMonsters(int index);
  void SetUiEffect(int index);
  static std::string_view GetBuildingPath(int index, int level);  // empty where there is none

  void SetAnimatorState(std::string_view stateName);
  // Edits the clip of that number, while the state stays.
  void SetBuildingAnimation(int index);

  // Times are normalised here.
  bool IsPlayAnimator() const { return animator_ && animator_->speed > 0; }
  void SetAnimatorTime(float value);  // not while it plays
  void PlayAnimation();               // from where it stands
  void StopAnimation();

  // Times are seconds here.
  void AddAnimationEvent(float time);    // asks for the rest
  void SelectAnimationEvent(int index);  // asks for what it is to do
  void DeleteAnimationEvent(int index);
  void CopyAnimationEvent(int index);
  void UpdateAnimationEvents(int index, float time);  // it has been moved there
  Signal<const Events&> OnAnimationEventChange;

  void OpenTimelineMenu(Vec2 screenPosition, float time);
  void CloseTimelineMenu();
  bool IsAsking() const;  // the popup is open

  static std::string ToTimeString(float time);  // seconds and frames

  void onStart() override;

 private:
  void SpawnBuilding();
  void SpawnResource(const ResourceData& resource, bool isTurnable = true);
  bool Spawn(std::string_view path);
  void SetAnimator(std::string_view path);
  Routine StandStill();
  void SelectClip(int index);
  void ChangeEvents();
  void Pose(float value);
  void EnterState();
  Routine Play(bool isLoop);

  int selectBuildingIndex_ = 0, selectBuildingLevel_ = 1;
  Ref<Object> objectSpawn_;
  Ref<Animator> animator_;
  std::map<std::string, std::shared_ptr<Controller>, std::less<>> controllers_;  // by the path of their model
  std::shared_ptr<Controller> controller_;                                       // the one that the timeline shows
  std::string currentStateName_;
  int selectClip_ = -1;
  Events animationEvents_;  // of that clip
  float playTime_ = 0;
  RoutineHandle playing_;

  Ref<UIAnimationEventEditor> UIEventEditor;
  Ref<UIEventEditorPopup> UIEventPopup;
  Ref<UITimelineMenu> TimelineMenu;
  std::vector<Ref<ModelEye>> Eyes;
  Ref<Object> ObjectParent;  // of the model

  DESCRIBE(FIELDS(UIEventEditor, UIEventPopup, TimelineMenu, Eyes, ObjectParent))
};

}  // namespace talvora
