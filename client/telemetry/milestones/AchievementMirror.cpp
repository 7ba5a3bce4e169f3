/*
 * Compares the player's own standing with what the games service knows, and reports a percentage
 * only where the service is behind.
 */
#include "client/telemetry/milestones/AchievementMirror.hpp"

#include <algorithm>

#include "client/sdk/device/DeviceServices.hpp"

namespace talvora {
namespace {

std::optional<double> PercentToReport(const GamesService::Achievement& known, const AchievementMirror::Standing& own) {
  if (!known.IsRevealed) return 0;
  // For example, 3 known steps against an own amount of 5 with Progress 0.5 report 50.
  if (known.IsIncremental && known.CurrentSteps < own.CurrentAmount) return std::clamp(own.Progress * 100, 0.f, 100.f);
  if (!known.IsIncremental && !known.IsUnlocked && own.IsCompleted) return 100;
  return std::nullopt;
}

}  // namespace

void AchievementMirror::ReportProgress(const Standing& standing) {
  GamesService* games = DeviceServices::Instance().Games.get();
  if (!games || !games->IsAuthenticated() || pending_.contains(standing.Id)) return;
  const auto known = games->FindAchievement(standing.Id);
  const auto percent = known ? PercentToReport(*known, standing) : std::nullopt;
  if (!percent) return;
  // Inserted before the call, so that a callback that runs at once still finds the id to erase.
  // Failure erases it too, which allows another try.
  pending_.insert(standing.Id);
  games->ReportProgress(standing.Id, *percent,
                        Action<bool>(this, [this, id = standing.Id](bool) { pending_.erase(id); }));
}

}  // namespace talvora
