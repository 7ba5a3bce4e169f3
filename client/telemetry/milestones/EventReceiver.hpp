#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/foundation/SceneSingleton.hpp"
#include "client/sdk/platform/core/KIVOAccountTypes.hpp"

namespace talvora {

// Reports the player's milestones to marketing and analytics services. Call each function when its milestone is
// reached. Services that the device lacks are skipped.
class EventReceiver : public SceneSingleton<EventReceiver> {
 public:
  // Start and stop reporting the current player's level and first purchase.
  void AddListener();
  void RemoveListener();

  void Install();  // call on every start; only the first is reported
  void Open();
  void Login(const std::string& userId, KIVOOAuthProviderType providerType);
  void GameLogin();
  void InitFBAppLink();

  void OnMappingAccount();  // call when the player claims the reward for linking the account
  void OnSubmitNickname();
  void OnWithdraw();

  void OnChangeLevel(std::int32_t level);
  void OnChangeIsFirstIAP(bool isFirstIAP);
  void OnAdsReceiveReward();
  void OnSecondParkinglotBuild();
  void CompleteTutorial();
  void OnCompleteBattleTutorial();
  void OnCompleteMarketTutorial();
  void OnCompleteFirstGemSend();
  void OnCompleteFirstBushUnlock();  // call on every unlock; only the first is reported
  void OnCompleteUnlockStarBottle();
  void OnCompleteNewbieQuest();

  // Call when the store has completed or cancelled a purchase.
  void OnPurchase(bool isSuccess, const std::string& productId);
  // Call when the server has granted the purchased items. `storeIds` contains one id per item.
  void OnPurchase(const std::vector<std::string>& storeIds, const std::string& receipt);

 private:
  bool isInit_ = false;
};

}  // namespace talvora
