#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/flow/Routine.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

namespace Utils {

inline constexpr char DATA_SPLITTER = '|';

std::vector<std::string> StringToArray(std::string_view val);
// Without separators at the end, so trailing empty texts are lost.
std::string ArrayToString(const std::vector<std::string>& array);
// Without white space at both ends.
std::string_view Trim(std::string_view text);
// "1,2,3"; zero for an empty text, and none for one that isn't written so.
std::optional<Vec3> ToVector3(std::string_view text, char separator = ',');

// The version of this program, from its resources. Bundles lie on the server below it.
std::string GetVersion();

bool IsMultiTouched();

// Draws one of some weighted things, in percent. The first one yields the highest number, the last one 0.
int RandPer(const std::vector<double>& percents);

// Slows the game down for some seconds of game time. It runs at its usual speed again however the routine ends.
Routine MakeSlowTime(float slowFactor, float duration, std::function<void()> completeCallback = nullptr);

// Shows a character inside a screen, turned towards the player; none where there is no such model.
Object* CreateNpc(std::string_view path, Object& parent, Vec3 position, float scale, bool useSilhouette);
Object* CreateNpc(std::string_view resourceName, Object& parent, Vec3 position, bool useSilhouette);
// Replaces the one that `npcModel` holds.
void ShowNpcUIModelForUI(std::string_view resourceName, Ref<Object>& npcModel, Object& parent, Vec3 position,
                         bool useSilhouette);
void HideNpcModelForUI(Ref<Object>& npcModel, bool isDestroy);

}  // namespace Utils

}  // namespace talvora
