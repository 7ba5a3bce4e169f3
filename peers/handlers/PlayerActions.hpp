#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace talvora {

class ActingPlayer;
class PlayerHandlers;
class SampleWorld;

// Each of these functions has its own source file, with the handlers for one subject.
void AddPlayerDataHandlers(PlayerHandlers& handlers);
void AddBattleHandlers(PlayerHandlers& handlers);
void AddBoardHandlers(PlayerHandlers& handlers);
void AddBuildingHandlers(PlayerHandlers& handlers);
void AddCartHandlers(PlayerHandlers& handlers);
void AddDeveloperHandlers(PlayerHandlers& handlers, bool servesDevelopers);
void AddDiscoveryHandlers(PlayerHandlers& handlers, const std::function<bool(std::int64_t memberNo)>& hasLinkedAccount);
void AddEventHandlers(PlayerHandlers& handlers, bool servesDevelopers);
void AddFriendHandlers(PlayerHandlers& handlers);
void AddGambleHandlers(PlayerHandlers& handlers);
void AddGuildHandlers(PlayerHandlers& handlers);
void AddGuildMissionHandlers(PlayerHandlers& handlers);
void AddGuildQueryHandlers(PlayerHandlers& handlers);
void AddItemHandlers(PlayerHandlers& handlers);
void AddMailHandlers(PlayerHandlers& handlers);
void AddMapHandlers(PlayerHandlers& handlers);
void AddMarketHandlers(PlayerHandlers& handlers, std::shared_ptr<const SampleWorld> content);
void AddNewbieQuestHandlers(PlayerHandlers& handlers);
void AddOutpostHandlers(PlayerHandlers& handlers);
void AddPiggyHandlers(PlayerHandlers& handlers);
void AddRankingHandlers(PlayerHandlers& handlers);
void AddRewardHandlers(PlayerHandlers& handlers, const std::function<bool(std::int64_t memberNo)>& hasLinkedAccount);
void AddShopHandlers(PlayerHandlers& handlers, const std::string& platformSecret);
void AddStandHandlers(PlayerHandlers& handlers);
void AddUnitHandlers(PlayerHandlers& handlers);
void AddVisitHandlers(PlayerHandlers& handlers, std::shared_ptr<const SampleWorld> content);

// If the player's market has closed, sells the remaining goods at the last prices that the player has seen.
void EndMarket(ActingPlayer& player);

}  // namespace talvora
