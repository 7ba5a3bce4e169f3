#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>

namespace talvora::GameEventSystem {

// The actions that a script can perform on the screen and in the scene.
enum class EventAction : std::int32_t {
  None = -1,
  UIObjectActivate = 0,
  UIObjectDeactivate = 1,
  WorldObjectActivate = 2,
  WorldObjectDeactivate = 3,
  EnableScrollRect = 4,
  DisableScrollRect = 5,
  UIDialogue = 6,
  UITutorialPopup = 7,
  UIObjectClickThroughCircle = 8,
  UIObjectClickThroughRect = 9,
  WorldObjectClickThroughCircle = 10,
  WorldObjectClickThroughRect = 11,
  UIObjectClickMe = 12,
  UIObjectDragMe = 13,
  UIObjectSwipe = 14,
  WorldObjectClickMe = 15,
  WorldObjectDragMe = 16,
  WolrdObjectSwipe = 17,
  CameraFocusOnPosition = 18,
  CameraFocusOnBuilding = 19,
  CameraFocusOnWorldObject = 20,
  CameraFocusReturn = 21,
  CameraZoomIn = 22,
  CameraZoomOut = 23,
  CameraLock = 24,
  CameraUnlock = 25,
  InstantiateEffectOnUIPosition = 26,
  InstantiateEffectOnWorldPosition = 27,
  DestroyEffect = 28,
  ClickLock = 29,
  ClickUnlock = 30,
  CartMoveOnlyTutorialAreaOn = 31,
  CartMoveOnlyTutorialAreaOff = 32,
  WaitForCartMoveStop = 33,
  UIObjectClickThroughCircleWithCallback = 34,
  UIObjectClickThroughRectWithCallback = 35,
  WorldObjectClickThroughCircleWithCallback = 36,
  WorldObjectClickThroughRectWithCallback = 37,
  WaitForBuildingConstructComplete = 38,
  WaitForManufactureComplete = 39,
  WaitForSummonBirdComplete = 40,
  WaitForBabyPiggyGrowUpComplete = 41,
  CameraFocusOnSpace = 42,
  BackButtonLock = 44,
  BackButtonUnlock = 45,
  UIObjectClickThroughCircleAlpha = 46,
  UIObjectClickThroughRectAlpha = 47,
  UIObjectClickThroughCircleAlphaWithCallback = 48,
  UIObjectClickThroughRectAlphaWithCallback = 49,
  WorldObjectClickThroughCircleAlpha = 50,
  WorldObjectClickThroughRectAlpha = 51,
  WorldObjectClickThroughCircleAlphaWithCallback = 52,
  WorldObjectClickThroughRectAlphaWithCallback = 53,
  MarketPause = 54,
  MarketResume = 55,
  StopCart = 56,
  CameraPositionSaveLock = 57,
  CameraPositionSaveUnlock = 58,
  UIAchievementAdd = 59,
  PlaySoundOnce = 60,
  PlaySoundLoop = 61,
  StopSound = 62,
  HideUiUnlockBushLock = 63,
  HideUiUnlockBushUnlock = 64,
  UIReviewPopup = 65,
  Min = 0,
  Max = 66,
};

// The parameters that an action requires.
struct EventActionKind {
  EventAction Action;
  std::string_view Name;
  std::size_t Longs = 0, Floats = 0;
  // One letter for each text parameter: t for a target's name, k for a text key, K for an optional text key, n for the
  // name of an effect or sound.
  std::string_view Texts;
};

std::span<const EventActionKind> EventActionKinds();
const EventActionKind* FindEventAction(EventAction action);  // null if unknown

}  // namespace talvora::GameEventSystem
