#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/foundation/SceneSingleton.hpp"
#include "client/sdk/platform/core/KIVOAccountTypes.hpp"

namespace talvora {

// Tells the marketing and analytics services of the player's milestones. Call it where one happens: it has no rules of
// the game, answers nothing, and skips a service that isn't there.
class EventReceiver : public SceneSingleton<EventReceiver> {
 public:
  // To the level and the first purchase of the player who is loaded now.
  void AddListener();
  void RemoveListener();

  void Install();  // at every start; it reports only the first
  void Open();
  void Login(const std::string& userId, KIVOOAuthProviderType providerType);
  void GameLogin();
  void InitFBAppLink();

  void OnMappingAccount();  // when its reward is asked for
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
  void OnCompleteFirstBushUnlock();  // at every unlock; it reports only the first
  void OnCompleteUnlockStarBottle();
  void OnCompleteNewbieQuest();

  // When the store has answered.
  void OnPurchase(bool isSuccess, const std::string& productId);
  // When the server has granted the goods, with an id for each delivered item.
  void OnPurchase(const std::vector<std::string>& storeIds, const std::string& receipt);

 private:
  bool isInit_ = false;
};

}  // namespace talvora
