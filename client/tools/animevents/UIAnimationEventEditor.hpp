/*
 * Declares the component that stands between the widgets of the editor's screen and the editor
 * itself. The public methods carry data to the screen: names for the lists, and a clip with its
 * events for the timeline. The private handlers carry the user's input the other way.
 */
#pragma once

#include <string>
#include <vector>

#include "client/tools/animevents/UIAnimationEventTimeline.hpp"
#include "engine/ui/widgets/DropDown.hpp"
#include "engine/ui/widgets/Toggle.hpp"

namespace talvora {

// The editor's screen: the lists of models and states, the timeline, and the camera controls.
class UIAnimationEventEditor : public Component {
 public:
  using Names = std::vector<std::string>;

  void SetBuildings(Names names);
  // This setter and the next three replace the options without choosing one, whereas SetBuildings
  // also selects the first building and level.
  void SetItems(Names names) { DropdownItems->setOptions(std::move(names)); }
  void SetCarts(Names names) { DropdownCarts->setOptions(std::move(names)); }
  void SetMonsters(Names names) { DropdownMonsters->setOptions(std::move(names)); }
  void SetUiEffects(Names names) { DropdownUiEffects->setOptions(std::move(names)); }

  // Lists the states, and selects `currentState`, or the first state if not found.
  void SetAnimatorStates(Names states, const std::string& currentState);
  // Shows the clips' names in the list that otherwise contains the animator's states.
  void SetAnimationClips(const std::vector<ClipPtr>& clips);
  // The events are taken by value and moved on, so a caller that still needs its own list must
  // pass a copy.
  void SetTimeline(const Clip& clip, std::vector<AnimationEvent> events) {
    Timeline->ChangeAnimation(clip, std::move(events));
  }
  // Takes a share of the clip's length from 0 to 1, not seconds.
  void SetTimelineCursor(float value) { Timeline->SetSliderTimeline(value); }

 private:
  void OnValueChangedBuilding(int index);
  void OnValueChangedBuildingLevel(int index);
  void OnValueChangedItems(int index);
  void OnValueChangedCarts(int index);
  void OnValueChangedMonsters(int index);
  void OnValueChangedUiEffect(int index);
  // Also called by SetAnimatorStates, to pass on the state that it has selected.
  void OnValueChangedAnimation(int index);
  void OnClickPlay();
  void OnClickStop();
  // Each toggle works in both directions: switching 3D off shows the 2D view, just as switching 2D
  // on does.
  void OnValueChangedToggleCamera3d(bool isOn) { ShowView(isOn); }
  void OnValueChangedToggleCamera2d(bool isOn) { ShowView(!isOn); }

  void DeselectOtherLists(const DropDown& list);
  void ShowView(bool is3d);

  Ref<DropDown> DropdownBuildings, DropdownBuildingLevel, DropdownItems, DropdownCarts, DropdownMonsters,
      DropdownUiEffects, DropdownAnimation;
  Ref<UIAnimationEventTimeline> Timeline;
  Ref<Toggle> ToggleCamera3d, ToggleCamera2d;
  Ref<Object> ObjectCamera3d, ObjectCamera2d;

  // Lists all the references and handlers above. The helpers DeselectOtherLists and ShowView are
  // missing from OPERATIONS because only the class itself calls them.
  DESCRIBE(FIELDS(DropdownBuildings, DropdownBuildingLevel, DropdownItems, DropdownCarts, DropdownMonsters,
                  DropdownUiEffects, DropdownAnimation, Timeline, ToggleCamera3d, ToggleCamera2d, ObjectCamera3d,
                  ObjectCamera2d),
           OPERATIONS(OnValueChangedBuilding, OnValueChangedBuildingLevel, OnValueChangedItems, OnValueChangedCarts,
                      OnValueChangedMonsters, OnValueChangedUiEffect, OnValueChangedAnimation, OnClickPlay, OnClickStop,
                      OnValueChangedToggleCamera3d, OnValueChangedToggleCamera2d))
};

}  // namespace talvora
