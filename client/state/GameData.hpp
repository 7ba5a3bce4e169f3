#pragma once

#include <memory>

#include "client/foundation/Singleton.hpp"
#include "client/state/StateHost.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/DungeonState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/quests/EventReporter.hpp"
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

namespace GameEventSystem {
class ScriptStage;
}

// The player's game state as the server last reported it, with the changes that the client has made since. Each domain
// is a class of its own that GameData is made of, so that its records read as GameData::Cart, GameData::Building and
// so on. Screens and scenes read it, call its operations and listen to its signals; it never calls them but through
// StateHost.
class GameData : public Singleton<GameData>,
                 public Tracked,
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
  GameData();
  ~GameData();

  // At each entry into the game: everything as for a player of whom nothing is known yet.
  void Init();

  // Forgets the objects of a map: when the player leaves it, and before another one is built.
  void InitMapObject();

  // Gives the player a reward that flies to him first, if there is a host to show it.
  void FlyReward(const Rewards::Reward& reward, Vec3 from);
  void FlyRewardOnScreen(const Rewards::Reward& reward, std::optional<Vec3> from = {});

  void Connect(std::shared_ptr<StateHost> host) { host_ = std::move(host); }
  StateHost& Host() const { return *host_; }
  void Connect(std::shared_ptr<EventReporter> reporter) { reporter_ = std::move(reporter); }
  EventReporter& Reporter() const { return *reporter_; }
  void Connect(std::shared_ptr<GameEventSystem::ScriptStage> stage) { stage_ = std::move(stage); }
  GameEventSystem::ScriptStage& Stage() const { return *stage_; }

  // Midnight has passed while he plays. What counts by the day or the week has begun anew.
  Signal<> OnNewDay;

  // Where the player is in the game. Scenes and scripts keep these up to date.
  bool IsVillage = false;      // the village scene is shown: his own or a friend's
  bool IsTutorialEnd = false;  // until then nothing that is finished early costs gems
  bool IsActiveTutorial = true;
  bool IsReviewMode = false;  // the server hides what is still being reviewed
  // Also on the world map.
  bool IsMyVillage() const;

 private:
  void Update();
  void UpdateSecond();

  std::shared_ptr<StateHost> host_ = std::make_shared<StateHost>();
  std::shared_ptr<EventReporter> reporter_ = std::make_shared<EventReporter>();
  std::shared_ptr<GameEventSystem::ScriptStage> stage_;
};

}  // namespace talvora
