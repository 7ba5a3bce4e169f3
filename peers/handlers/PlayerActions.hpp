#pragma once

namespace talvora {

class PlayerHandlers;

// What a player does for himself, a source for each subject.
void AddPlayerDataHandlers(PlayerHandlers& handlers);
void AddBattleHandlers(PlayerHandlers& handlers);
void AddBuildingHandlers(PlayerHandlers& handlers);
void AddCartHandlers(PlayerHandlers& handlers);
void AddItemHandlers(PlayerHandlers& handlers);
void AddMapHandlers(PlayerHandlers& handlers);
void AddPiggyHandlers(PlayerHandlers& handlers);
void AddUnitHandlers(PlayerHandlers& handlers);

}  // namespace talvora
