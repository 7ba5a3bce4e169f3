/*
 * Gives village code one shared spelling for each animator name, as compile-time constants.
 */
#pragma once

#include "engine/anim/NameHash.hpp"

// Names of animator states and parameters of the village's models.
namespace talvora::Village::AnimatorHashes {

// A full path puts the layer before the state, so "move_down" becomes "Base Layer.move_down".
inline constexpr NameHash AnimIdleAutoPlay = "idle_autoplay", AnimIdleAutoPlayFullPath = "Base Layer.idle_autoplay";
inline constexpr NameHash AnimMoveDown = "move_down", AnimMoveDownFullPath = "Base Layer.move_down";
inline constexpr NameHash AnimMoveUp = "move_up", AnimMoveUpFullPath = "Base Layer.move_up";
inline constexpr NameHash AnimIdleFullPath = "Base Layer.Idle", AnimFreeFullPath = "Base Layer.Free";
inline constexpr NameHash AnimStateFullPath = "State";  // an integer parameter, not a path

// The prefix tells which setter a name needs, such as setTrigger for TriggerTouch and setBool for
// BoolIsEnable.
inline constexpr NameHash TriggerTouch = "touch", TriggerActive = "active";
inline constexpr NameHash BoolHasCart = "hasCart", BoolCartIsAutoPlay = "isAutoPlay";
inline constexpr NameHash BoolIsEnable = "isEnable", BoolIsProcess = "isProcess";
inline constexpr NameHash BoolIsRun = "isRun", BoolIsJump = "isJump";
// VillageBuilding reads idleCount from the animator and writes its choice to idleIndex.
inline constexpr NameHash IntIdleCount = "idleCount", IntIdleIndex = "idleIndex";

}  // namespace talvora::Village::AnimatorHashes
