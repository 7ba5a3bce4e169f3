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

// The player's game state: what the server last reported, with the client's changes since. Inherits one class for each
// domain, so their records are called GameData::Cart, GameData::Building and so on. Screens and scenes read it, call
// its operations and listen to its signals. GameData calls them only through StateHost. To use a single domain, include
// only its header and call the function below its class, such as Carts().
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
  // Resets everything. Called at each entry into the game.
  void Init();

  // Removes the objects of a map. Call when the player leaves it, and before another map is built.
  void InitMapObject();

 private:
  void Update();
  void UpdateSecond();
};

}  // namespace talvora
