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

// Shows a model, poses and plays its clips, and edits their animation events. Events are identified by their index in
// the list that OnAnimationEventChange passes. Changes are lost when the scene ends.
class AnimationEventEditor : public Component {
 public:
  using Events = std::vector<AnimationEvent>;

  static AnimationEventEditor& Instance();

  // The next functions replace the current model. `index` is the position in the list of that kind of model.
  void SetBuilding(int index);       // at level 1
  void SetBuildingLevel(int level);  // from 1 to 6
  int GetSelectedBuildingIndex() const { return selectBuildingIndex_; }
  void SetItem(int index);
  void SetCart(int index);
  void SetMonsters(int index);
  void SetUiEffect(int index);
  static std::string_view GetBuildingPath(int index, int level);  // empty if not found

  void SetAnimatorState(std::string_view stateName);
  // Selects the clip whose events are edited. Doesn't change which animation the model plays.
  void SetBuildingAnimation(int index);

  // Times run from 0 (the start of the clip) to 1 (its end).
  bool IsPlayAnimator() const { return animator_ && animator_->speed > 0; }
  void SetAnimatorTime(float value);  // ignored while playing
  void PlayAnimation();               // from the current time
  void StopAnimation();

  // Times are in seconds.
  void AddAnimationEvent(float time);    // opens the popup for the event's function
  void SelectAnimationEvent(int index);  // opens the popup for the event's function
  void DeleteAnimationEvent(int index);
  void CopyAnimationEvent(int index);
  void UpdateAnimationEvents(int index, float time);  // moves the event to this time
  Signal<const Events&> OnAnimationEventChange;

  void OpenTimelineMenu(Vec2 screenPosition, float time);
  void CloseTimelineMenu();
  bool IsPopupOpen() const;

  static std::string ToTimeString(float time);  // as seconds and frames

  void onStart() override;

 private:
  void SpawnBuilding();
  void SpawnResource(const ResourceData& resource, bool isTurnable = true);
  bool Spawn(std::string_view path);
  void SetAnimator(std::string_view path);
  Routine SetPoseInNextFrame();
  void SelectClip(int index);
  void ApplyEvents();
  void SetPose(float value);
  void PlayCurrentState();
  Routine Play(bool isLoop);

  int selectBuildingIndex_ = 0, selectBuildingLevel_ = 1;
  Ref<Object> objectSpawn_;
  Ref<Animator> animator_;
  std::map<std::string, std::shared_ptr<Controller>, std::less<>> controllers_;  // by the path of the model
  std::shared_ptr<Controller> controller_;                                       // of the current model
  std::string currentStateName_;
  int selectClip_ = -1;
  Events animationEvents_;  // of the selected clip
  float playTime_ = 0;
  RoutineHandle playing_;

  Ref<UIAnimationEventEditor> UIEventEditor;
  Ref<UIEventEditorPopup> UIEventPopup;
  Ref<UITimelineMenu> TimelineMenu;
  std::vector<Ref<ModelEye>> Eyes;
  Ref<Object> ObjectParent;  // the parent of the model

  DESCRIBE(FIELDS(UIEventEditor, UIEventPopup, TimelineMenu, Eyes, ObjectParent))
};

}  // namespace talvora
