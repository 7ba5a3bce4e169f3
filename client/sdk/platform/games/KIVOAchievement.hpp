#pragma once

#include "client/sdk/platform/bridge/PlatformObject.hpp"

namespace talvora {

// A platform achievement and a member's progress.
class KIVOAchievement : public PlatformObject {
  static constexpr std::string_view Class = "com.drevik.kivo.deprecated.KivoAchievement";

 public:
  using PlatformObject::PlatformObject;

  // The callback also receives the total score and number of all achievements, then the total score and number of those
  // that the member has achieved.
  static constexpr kivo::Function<kivo::Answer<std::vector<KIVOAchievement>, std::int32_t, std::int32_t, std::int32_t,
                                               std::int32_t>(std::int32_t gameNo, std::int64_t memberNo)>
      LoadAchievements{{Class, "kivoLoadAchievements"},
                       {"onAchievementsLoad", "KIVOLoadAchievementsCB",
                        "Load achievements success\nTotal score : {1}, Total count : {2}, Total achieved score : {3}, "
                        "Total achieved count : {4}",
                        "load achievements"}};
  // The callback receives the total score of the achievements that the member has unlocked, and their number.
  static constexpr kivo::Function<kivo::Answer<std::int32_t, std::int32_t>(std::int32_t gameNo, std::int64_t memberNo)>
      LoadAchievedInfo{{Class, "kivoLoadAchievedInfo"},
                       {"onAchievedInfoLoad", "KIVOLoadAchievedInfoCB",
                        "Load achievement info success\nTotal achieved score : {0}, Total achieved count : {1}",
                        "load achievement info"}};
  static constexpr kivo::Function<kivo::Answer<>(std::string achievementId)> ReportAchievement{
      {Class, "kivoReportAchievement"},
      {"onAchievementReport", "KIVOReportAchievementCB", "Report achievement success", "report achievement"}};

  std::string GetAchievementID() const { return Get<std::string>({Class, "getAchievementID"}); }
  std::string GetTitle() const { return Get<std::string>({Class, "getTitle"}); }
  std::string GetDetail() const { return Get<std::string>({Class, "getDetail"}); }
  std::int32_t GetScore() const { return Get<std::int32_t>({Class, "getScore"}); }
  std::string GetAchievedIconURL() const { return Get<std::string>({Class, "getAchievedIconURL"}); }
  std::string GetUnachievedIconURL() const { return Get<std::string>({Class, "getUnachievedIconURL"}); }
  bool IsAchieved() const { return Get<bool>({Class, "isAchieved"}); }
};

}  // namespace talvora
