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
// Joins the strings with separators. Empty strings at the end are lost, because trailing separators are removed.
std::string ArrayToString(const std::vector<std::string>& array);
// Removes white space at both ends.
std::string_view Trim(std::string_view text);
// Parses "1,2,3". Returns a zero vector for an empty string, and nullopt for invalid text.
std::optional<Vec3> ToVector3(std::string_view text, char separator = ',');

// Returns the program's version. It is also the name of the folder with the bundles on the server.
std::string GetVersion();

bool IsMultiTouched();

// Returns a random index, weighted by `percents`. Indices are counted from the end: 0 stands for the last weight.
int RandPer(const std::vector<double>& percents);

// Slows the game down for `duration` seconds of game time. The speed is also reset if the routine is cancelled.
Routine MakeSlowTime(float slowFactor, float duration, std::function<void()> completeCallback = nullptr);

// Shows a character's 3D model in the UI, facing the player. Returns null if there is no such model.
Object* CreateNpc(std::string_view path, Object& parent, Vec3 position, float scale, bool useSilhouette);
Object* CreateNpc(std::string_view resourceName, Object& parent, Vec3 position, bool useSilhouette);
// Like CreateNpc, but stores the character in `npcModel`, and destroys the one that was there before.
void ShowNpcUIModelForUI(std::string_view resourceName, Ref<Object>& npcModel, Object& parent, Vec3 position,
                         bool useSilhouette);
void HideNpcModelForUI(Ref<Object>& npcModel, bool isDestroy);

}  // namespace Utils

}  // namespace talvora
