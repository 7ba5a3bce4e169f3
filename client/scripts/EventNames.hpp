// The events, scripts and variables that the game itself knows by name.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace talvora {

namespace EventIds {
inline constexpr std::int32_t Library = 0;  // lends its scripts to all others
// What these change holds as long as they are live.
inline constexpr std::int32_t PiggyTutorial = 10013;   // piggies grow up early for nothing
inline constexpr std::int32_t BirdTutorial = 10018;    // birds come early for nothing
inline constexpr std::int32_t GarageTutorial = 10202;  // carts can't be sold or upgraded
inline constexpr std::int32_t MarketTutorial = 10025;  // the practice market opens, without a ticket
inline constexpr std::int32_t BattleTutorial = 10019;
// They wait for the next day's and week's missions.
inline constexpr std::int32_t DailyReset = 1100001, WeeklyReset = 1200001;
}  // namespace EventIds

// An event's own scripts: it is complete when the first succeeds, can be given up when the second does, and begins with
// one tick of the third.
namespace PrivateScripts {
inline constexpr const char* Main = "Main";
inline constexpr const char* Cancel = "Cancel";
inline constexpr const char* Initialize = "Initialize";
}  // namespace PrivateScripts

// Scripts of the library. All but the first are protected: client and server both run them.
namespace AchievementScripts {
inline constexpr const char* CheckComplete = "Check Achievement Complete";
inline constexpr const char* Reward = "RewardAchievement";
inline constexpr const char* RewardDaily = "RewardDailyAchievement";
inline constexpr const char* RewardWeekly = "RewardWeeklyAchievement";
inline constexpr const char* RewardPermanent = "RewardPermanentAchievement";
inline constexpr const char* RewardGuide = "RewardGuideAchievement";
inline constexpr const char* RewardGuideAndNext = "RewardGuideAchievementAndNext";
inline constexpr const char* SetExposed = "SetAchievementExposed";
}  // namespace AchievementScripts

namespace DeveloperScripts {
inline constexpr const char* Patch = "Patch";
inline constexpr const char* AddTutorial = "AddTutorialForTest";
inline constexpr const char* ResetStartDate = "ResetAchievementStartDate";
inline constexpr std::array<std::string_view, 3> All{Patch, AddTutorial, ResetStartDate};
}  // namespace DeveloperScripts

// The board has the slots from 1; those of accepted world quests follow.
inline constexpr std::int32_t LastBoardSlot = 4, FirstWorldSlot = 5, LastWorldSlot = 6;

// The global variable that tells from when a quest is valid: by its slot, or by the event's id for a world quest.
inline std::string QuestTimerKey(std::int64_t number) { return "QuestTimer" + std::to_string(number); }

}  // namespace talvora
