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

// Thrown if a table can't be used because a unique key is repeated, a required row is missing, or a list is invalid.
class MasterDataError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// All master tables from the game server:
//   if (const auto item = ItemRows().GetItem(itemId)) label.setText(item->GetName());
// MasterDataManager loads them at start-up. Afterwards they are read-only.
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

  // Clears the tables. Call before loading them again, or some would reject their rows as duplicates.
  void Init();

  // Loads all tables without a server. `tableNamed` returns the message with a table's rows, such as Master_Items for
  // "item", or null to skip the table. Throws MasterDataError.
  using TableSource = std::function<const XDR::IMessage*(std::string_view name)>;
  void Load(const TableSource& tableNamed);

  // Sets the player for whom the tables check conditions. Without a player, the checks assume a new player without
  // goods.
  void SetPlayer(std::shared_ptr<const MasterDataPlayer> player);
  const MasterDataPlayer& Player() const { return *player_; }

  // The device's country, such as "KR". Some notifications are only for one country. Set it before loading the tables.
  std::string CountryCode;

 private:
  std::shared_ptr<const MasterDataPlayer> player_;
};

}  // namespace talvora
