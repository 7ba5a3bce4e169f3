#pragma once

#include "client/foundation/Singleton.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/DungeonState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/quests/NewbieQuestState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/state/trade/MarketState.hpp"
#include "client/state/trade/StandState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/BushState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/state/village/WorkState.hpp"

namespace talvora {

// The player's game state: the server's last data, with the client's changes since then. Inherits one class for each
// domain, so records are called GameData::Cart, GameData::Building and so on. To use a single domain, include only its
// header and call the function below its class, such as Carts(). Reaches screens and scenes only through StateHost.
class GameData : public Singleton<GameData>,
                 public GameState,
                 public PlayerState,
                 public InventoryState,
                 public PiggyState,
                 public UnitState,
                 public WorkState,
                 public BuildingState,
                 public BushState,
                 public CartState,
                 public MapState,
                 public ResourceState,
                 public BattlefieldState,
                 public DungeonState,
                 public MarketState,
                 public StandState,
                 public HistoryState,
                 public QuestState,
                 public AchievementState,
                 public NewbieQuestState,
                 public FriendState,
                 public GuildState {
 public:
  // Resets everything. Called whenever the player enters the game.
  void Init();

  // Removes the objects of a map. Call when the player leaves it, and before another map is built.
  void InitMapObject();

 private:
  void Update();
  void UpdateEverySecond();
};

}  // namespace talvora
