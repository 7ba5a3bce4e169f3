#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

#include "client/foundation/Singleton.hpp"
#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/masterdata/tables/GuildTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/QuestTables.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"

namespace talvora {

class MasterDataPlayer;
namespace XDR {
class IMessage;
}

// A table that can't be used: it repeats a key that must be unique, lacks its only row, or holds a broken list.
class MasterDataError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The design tables of the game server, in the form in which the game reads them:
//   if (const auto item = ItemRows().GetItem(itemId)) label.setText(item->GetName());
// MasterDataManager fills it at start-up; from then on everybody only reads.
class MasterData : public Singleton<MasterData>,
                   public AchievementTables,
                   public BuildingTables,
                   public CartTables,
                   public CommunityTables,
                   public DungeonTables,
                   public FunctionTables,
                   public GuildTables,
                   public ItemTables,
                   public MapTables,
                   public MarketTables,
                   public MonsterTables,
                   public PiggyTables,
                   public PlayerTables,
                   public QuestTables,
                   public ScreenTables,
                   public SkillTables,
                   public UnitTables,
                   public VillageTables {
 public:
  MasterData();
  ~MasterData();

  // Before a new load. Tables that the player may still be using stay until their new rows come.
  void Init();

  // Fills all tables at once, without a server. `tableNamed` hands out the list record of a table, such as Master_Items
  // for "item", or null to leave the table out. Throws MasterDataError.
  using TableSource = std::function<const XDR::IMessage*(std::string_view name)>;
  void Load(const TableSource& tableNamed);

  // Some lookups depend on the player. Until his state connects, he is a new player without anything.
  void ConnectPlayer(std::shared_ptr<const MasterDataPlayer> player);
  const MasterDataPlayer& Player() const { return *player_; }

  // Where the device is, such as "KR": some notifications are for one country only. Set it before a load.
  std::string CountryCode;

 private:
  std::shared_ptr<const MasterDataPlayer> player_;
};

}  // namespace talvora
