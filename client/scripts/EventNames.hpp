// The events, scripts and variables that the code refers to by name.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace talvora {

namespace EventIds {
inline constexpr std::int32_t Library = 0;  // contains the scripts that all events share
// Parts of the tutorial, and what is different while they are active.
inline constexpr std::int32_t PiggyTutorial = 10013;   // growing piggies can be finished for free
inline constexpr std::int32_t BirdTutorial = 10018;    // a batch of birds can be finished for free
inline constexpr std::int32_t GarageTutorial = 10202;  // carts can't be sold or upgraded
inline constexpr std::int32_t MarketTutorial = 10025;  // the practice market opens without a ticket
inline constexpr std::int32_t BattleTutorial = 10019;
// These events complete when a new day or week begins, and request new missions from the server.
inline constexpr std::int32_t DailyReset = 1100001, WeeklyReset = 1200001;
}  // namespace EventIds

// The names of an event's own scripts. The event completes when Main succeeds, and is cancelled when Cancel succeeds.
// Initialize runs for one tick when the event is added.
namespace PrivateScripts {
inline constexpr const char* Main = "Main";
inline constexpr const char* Cancel = "Cancel";
inline constexpr const char* Initialize = "Initialize";
}  // namespace PrivateScripts

// Scripts that all achievements share. Client and server both run them, but only the client runs CheckComplete.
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

// Slots 1 to 4 are on the village's quest board. The others hold accepted world quests.
inline constexpr std::int32_t LastBoardSlot = 4, FirstWorldSlot = 5, LastWorldSlot = 6;

// Returns the name of the global variable that contains the time when a quest becomes available. `number` is the
// quest's slot, or the event's id for a world quest.
inline std::string QuestTimerKey(std::int64_t number) { return "QuestTimer" + std::to_string(number); }

}  // namespace talvora
