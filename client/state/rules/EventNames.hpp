#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace talvora {

// The protected scripts of event 0 that client and server both run for an achievement.
namespace AchievementScripts {
inline constexpr const char* Reward = "RewardAchievement";
inline constexpr const char* RewardDaily = "RewardDailyAchievement";
inline constexpr const char* RewardWeekly = "RewardWeeklyAchievement";
inline constexpr const char* RewardPermanent = "RewardPermanentAchievement";
inline constexpr const char* RewardGuide = "RewardGuideAchievement";
inline constexpr const char* RewardGuideAndNext = "RewardGuideAchievementAndNext";
inline constexpr const char* SetExposed = "SetAchievementExposed";
inline constexpr std::array<std::string_view, 7> All{Reward,      RewardDaily,        RewardWeekly, RewardPermanent,
                                                     RewardGuide, RewardGuideAndNext, SetExposed};
}  // namespace AchievementScripts

// The slots of accepted world quests, behind the four of the board.
inline constexpr std::int32_t FirstWorldSlot = 5, LastWorldSlot = 6;

// The global variable that tells from when a quest is valid: by its slot, or by the event's id for a world quest.
inline std::string QuestTimerKey(std::int64_t number) { return "QuestTimer" + std::to_string(number); }

}  // namespace talvora
