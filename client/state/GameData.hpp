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

// The player's game state as the server last reported it, with the changes that the client has made since. Each domain
// is a class of its own that GameData is made of, so that its records read as GameData::Cart, GameData::Building and
// so on. Screens and scenes read it, call its operations and listen to its signals; it never calls them but through
// StateHost. To reach one domain, include its header alone and go through the door below its class, such as Carts().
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
  // At each entry into the game: everything as for a player of whom nothing is known yet.
  void Init();

  // Forgets the objects of a map: when the player leaves it, and before another one is built.
  void InitMapObject();

 private:
  void Update();
  void UpdateSecond();
};

}  // namespace talvora
