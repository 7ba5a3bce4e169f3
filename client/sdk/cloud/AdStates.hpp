/*
 * Defines the ad states and reward results that GameAds passes on.
 */
#pragma once

namespace talvora::Zumbra {

enum class AdState { Hidden, Shown, Expanded, Ready, Failed };
enum class AdRewardResult { RewardCanceled, RewardCompleted, RewardConfirmed, RewardFailed };

}  // namespace talvora::Zumbra
