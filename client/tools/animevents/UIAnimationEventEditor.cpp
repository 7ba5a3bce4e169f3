/*
 * Connects the lists, buttons and toggles of the editor's screen with AnimationEventEditor. The
 * setters fill the lists, and the handlers pass the user's choice on to the editor as an index, a
 * level or a state's name. The model lists act as one selection: choosing in one clears the
 * others, except that a building and its level stay selected together. Values are mostly set
 * silently, so that a change made by code does not run the handlers as if the user had made it.
 */
#include "client/tools/animevents/UIAnimationEventEditor.hpp"

#include <algorithm>

#include "client/tools/animevents/AnimationEventEditor.hpp"

namespace talvora {
namespace {

constexpr int NothingChosen = -1;

}  // namespace

void UIAnimationEventEditor::SetBuildings(Names names) {
  DropdownBuildings->setOptions(std::move(names));
  DropdownBuildingLevel->setOptions({"1", "2", "3", "4", "5", "6"});
  // Selects the first building at level 1 on the screen only. The editor is not told to show it.
  DropdownBuildings->setValueSilently(0);
  DropdownBuildingLevel->setValueSilently(0);
}

void UIAnimationEventEditor::SetAnimatorStates(Names states, const std::string& currentState) {
  if (states.empty()) return DropdownAnimation->setOptions({});
  const auto current = std::ranges::find(states, currentState);
  // Must be computed before the states are moved into the list, because `current` points into
  // them.
  const int index = current == states.end() ? 0 : static_cast<int>(current - states.begin());
  DropdownAnimation->setOptions(std::move(states));
  DropdownAnimation->setValueSilently(index);
  // Called directly because the value was set silently. The editor thus gets the state even if the
  // index is the same as before.
  OnValueChangedAnimation(index);
}

void UIAnimationEventEditor::SetAnimationClips(const std::vector<ClipPtr>& clips) {
  Names names;
  for (const ClipPtr& clip : clips) names.push_back(clip->name);
  DropdownAnimation->setOptions(std::move(names));
  DropdownAnimation->setValue(0);
}

// Clears the selection of all other lists. Otherwise, choosing their selected entry again would do nothing.
void UIAnimationEventEditor::DeselectOtherLists(const DropDown& list) {
  // DropdownAnimation is left out, because it belongs to the model that is shown and is no choice
  // of a model.
  for (const Ref<DropDown>& each :
       {DropdownBuildings, DropdownBuildingLevel, DropdownItems, DropdownCarts, DropdownMonsters, DropdownUiEffects}) {
    if (each.get() != &list) each->setValueSilently(NothingChosen);
  }
}

void UIAnimationEventEditor::OnValueChangedBuilding(int index) {
  DeselectOtherLists(*DropdownBuildings);
  // DeselectOtherLists has cleared the level too, so it is set back to the first entry, which is
  // level 1.
  DropdownBuildingLevel->setValueSilently(0);
  AnimationEventEditor::Instance().SetBuilding(index);
}

void UIAnimationEventEditor::OnValueChangedBuildingLevel(int index) {
  AnimationEventEditor& editor = AnimationEventEditor::Instance();
  DeselectOtherLists(*DropdownBuildingLevel);
  // Restores the building that DeselectOtherLists has just cleared, since a level means nothing
  // without its building. The editor knows the index; the list has lost it.
  DropdownBuildings->setValueSilently(editor.GetSelectedBuildingIndex());
  // Entries count from 0 but levels from 1, so entry 3 is level 4.
  editor.SetBuildingLevel(index + 1);
}

void UIAnimationEventEditor::OnValueChangedItems(int index) {
  DeselectOtherLists(*DropdownItems);
  AnimationEventEditor::Instance().SetItem(index);
}

void UIAnimationEventEditor::OnValueChangedCarts(int index) {
  DeselectOtherLists(*DropdownCarts);
  AnimationEventEditor::Instance().SetCart(index);
}

void UIAnimationEventEditor::OnValueChangedMonsters(int index) {
  DeselectOtherLists(*DropdownMonsters);
  AnimationEventEditor::Instance().SetMonsters(index);
}

void UIAnimationEventEditor::OnValueChangedUiEffect(int index) {
  DeselectOtherLists(*DropdownUiEffects);
  AnimationEventEditor::Instance().SetUiEffect(index);
}

void UIAnimationEventEditor::OnValueChangedAnimation(int index) {
  AnimationEventEditor::Instance().SetAnimatorState(DropdownAnimation->options().at(index));
}

void UIAnimationEventEditor::OnClickPlay() { AnimationEventEditor::Instance().PlayAnimation(); }
void UIAnimationEventEditor::OnClickStop() { AnimationEventEditor::Instance().StopAnimation(); }

// Keeps both cameras and both toggles opposite to each other. The toggles are set silently, as
// their handlers would call this method again.
void UIAnimationEventEditor::ShowView(bool is3d) {
  ObjectCamera3d->setActive(is3d);
  ObjectCamera2d->setActive(!is3d);
  ToggleCamera3d->setOnSilently(is3d);
  ToggleCamera2d->setOnSilently(!is3d);
}

}  // namespace talvora
