/*
 * Holds one constant table that gives each script action its name and the parameters it takes, and
 * looks up a row by the action's enum value. EventActionKinds exposes the whole table, and
 * FindEventAction searches that same table, so the two can't disagree. Nothing here changes at run
 * time. A new action needs an enumerator in the header and a row here, or the lookup returns null
 * for it.
 */
#include "client/scripts/EventActions.hpp"

#include <algorithm>

namespace talvora::GameEventSystem {

// The span refers to static storage, so callers may keep it, and the string views inside it, for
// as long as the program runs.
std::span<const EventActionKind> EventActionKinds() {
// Writes the enumerator and its string from one token, so they can't drift apart. Renaming an
// enumerator therefore also changes the string. For example, the row for UIDialogue expands to
// {EventAction::UIDialogue, "UIDialogue", 3, 0, "k"}: three integers, no floats and one text key.
#define ACTION(name, longs, floats, texts) {EventAction::name, #name, longs, floats, texts}
  // The rows follow the order of the enum values, but a row's position isn't always its value. No
  // enumerator has the value 43, so BackButtonLock, with the value 44, is at index 43.
  static constexpr EventActionKind kinds[] = {
      ACTION(UIObjectActivate, 0, 0, "t"),
      ACTION(UIObjectDeactivate, 0, 0, "t"),
      ACTION(WorldObjectActivate, 0, 0, "t"),
      ACTION(WorldObjectDeactivate, 0, 0, "t"),
      ACTION(EnableScrollRect, 0, 0, "t"),
      ACTION(DisableScrollRect, 0, 0, "t"),
      ACTION(UIDialogue, 3, 0, "k"),
      ACTION(UITutorialPopup, 1, 0, ""),
      ACTION(UIObjectClickThroughCircle, 0, 0, "tK"),
      ACTION(UIObjectClickThroughRect, 0, 0, "tK"),
      ACTION(WorldObjectClickThroughCircle, 0, 4, "tK"),
      ACTION(WorldObjectClickThroughRect, 0, 4, "tK"),
      ACTION(UIObjectClickMe, 0, 0, "t"),
      ACTION(UIObjectDragMe, 0, 0, "tt"),
      ACTION(UIObjectSwipe, 0, 2, "t"),
      ACTION(WorldObjectClickMe, 0, 0, "t"),
      ACTION(WorldObjectDragMe, 0, 0, "tt"),
      ACTION(WolrdObjectSwipe, 0, 2, "t"),
      ACTION(CameraFocusOnPosition, 0, 3, ""),
      ACTION(CameraFocusOnBuilding, 1, 0, ""),
      ACTION(CameraFocusOnWorldObject, 0, 0, "t"),
      ACTION(CameraFocusReturn, 0, 0, ""),
      ACTION(CameraZoomIn, 0, 1, ""),
      ACTION(CameraZoomOut, 0, 1, ""),
      ACTION(CameraLock, 0, 0, ""),
      ACTION(CameraUnlock, 0, 0, ""),
      ACTION(InstantiateEffectOnUIPosition, 0, 0, "nt"),
      ACTION(InstantiateEffectOnWorldPosition, 0, 3, "n"),
      ACTION(DestroyEffect, 0, 0, "n"),
      ACTION(ClickLock, 0, 0, ""),
      ACTION(ClickUnlock, 0, 0, ""),
      ACTION(CartMoveOnlyTutorialAreaOn, 0, 0, ""),
      ACTION(CartMoveOnlyTutorialAreaOff, 0, 0, ""),
      ACTION(WaitForCartMoveStop, 0, 0, ""),
      ACTION(UIObjectClickThroughCircleWithCallback, 0, 0, "tK"),
      ACTION(UIObjectClickThroughRectWithCallback, 0, 0, "tK"),
      ACTION(WorldObjectClickThroughCircleWithCallback, 0, 4, "tK"),
      ACTION(WorldObjectClickThroughRectWithCallback, 0, 4, "tK"),
      ACTION(WaitForBuildingConstructComplete, 0, 0, ""),
      ACTION(WaitForManufactureComplete, 0, 0, ""),
      ACTION(WaitForSummonBirdComplete, 0, 0, ""),
      ACTION(WaitForBabyPiggyGrowUpComplete, 0, 0, ""),
      ACTION(CameraFocusOnSpace, 0, 0, ""),
      ACTION(BackButtonLock, 0, 0, ""),
      ACTION(BackButtonUnlock, 0, 0, ""),
      ACTION(UIObjectClickThroughCircleAlpha, 0, 0, "tK"),
      ACTION(UIObjectClickThroughRectAlpha, 0, 0, "tK"),
      ACTION(UIObjectClickThroughCircleAlphaWithCallback, 0, 0, "tK"),
      ACTION(UIObjectClickThroughRectAlphaWithCallback, 0, 0, "tK"),
      ACTION(WorldObjectClickThroughCircleAlpha, 0, 4, "tK"),
      ACTION(WorldObjectClickThroughRectAlpha, 0, 4, "tK"),
      ACTION(WorldObjectClickThroughCircleAlphaWithCallback, 0, 4, "tK"),
      ACTION(WorldObjectClickThroughRectAlphaWithCallback, 0, 4, "tK"),
      ACTION(MarketPause, 0, 0, ""),
      ACTION(MarketResume, 0, 0, ""),
      ACTION(StopCart, 0, 0, ""),
      ACTION(CameraPositionSaveLock, 0, 0, ""),
      ACTION(CameraPositionSaveUnlock, 0, 0, ""),
      ACTION(UIAchievementAdd, 0, 0, ""),
      ACTION(PlaySoundOnce, 0, 0, "n"),
      ACTION(PlaySoundLoop, 0, 0, "n"),
      ACTION(StopSound, 0, 0, "n"),
      ACTION(HideUiUnlockBushLock, 0, 0, ""),
      ACTION(HideUiUnlockBushUnlock, 0, 0, ""),
      ACTION(UIReviewPopup, 0, 0, ""),
  };
#undef ACTION
  return kinds;
}

// Returns null for None and for a number without a row, such as 43 or Max, so test the result
// before use.
const EventActionKind* FindEventAction(EventAction action) {
  const auto kinds = EventActionKinds();
  // Compares only the Action field of each row. Indexing the table by value would return the wrong
  // row for everything after the gap at 43.
  const auto found = std::ranges::find(kinds, action, &EventActionKind::Action);
  // The pointer leads into the static table, not into the local span, so it stays valid after the
  // return.
  return found == kinds.end() ? nullptr : &*found;
}

}  // namespace talvora::GameEventSystem
