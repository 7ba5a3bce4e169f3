#include "client/masterdata/MasterData.hpp"

#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/MasterTable.hpp"
#include "client/protocol/Message.hpp"

namespace talvora {

MasterData::MasterData() : player_(std::make_shared<MasterDataPlayer>()) {}

MasterData::~MasterData() = default;

void MasterData::Init() {
  InitBuildings();
  InitCarts();
  InitDungeons();
  InitGambles();
  InitGuilds();
  InitItems();
  InitMaps();
  InitMarkets();
  InitMonsters();
  InitNotices();
  InitPiggies();
  InitPlayers();
  InitScreens();
  InitSkills();
  InitUnits();
  InitVillage();
}

void MasterData::Load(const TableSource& tableNamed) {
  Init();
  for (const MasterTable& table : MasterTables()) {
    const XDR::IMessage* list = tableNamed(table.Name);
    if (!list) continue;
    const auto copy = table.MakeResponse(*list);  // a copy, because loading moves rows out of it
    table.Load(*this, table.ListOf(*copy));
  }
}

void MasterData::SetPlayer(std::shared_ptr<const MasterDataPlayer> player) {
  player_ = player ? std::move(player) : std::make_shared<MasterDataPlayer>();
}

const AchievementTables& AchievementRows() { return MasterData::Instance(); }
const BuildingTables& BuildingRows() { return MasterData::Instance(); }
const CartTables& CartRows() { return MasterData::Instance(); }
const CommunityTables& CommunityRows() { return MasterData::Instance(); }
const DungeonTables& DungeonRows() { return MasterData::Instance(); }
const FunctionTables& FunctionRows() { return MasterData::Instance(); }
const GuildTables& GuildRows() { return MasterData::Instance(); }
const ItemTables& ItemRows() { return MasterData::Instance(); }
const MapTables& MapRows() { return MasterData::Instance(); }
const MarketTables& MarketRows() { return MasterData::Instance(); }
const MonsterTables& MonsterRows() { return MasterData::Instance(); }
const PiggyTables& PiggyRows() { return MasterData::Instance(); }
const PlayerTables& PlayerRows() { return MasterData::Instance(); }
const QuestTables& QuestRows() { return MasterData::Instance(); }
const ScreenTables& ScreenRows() { return MasterData::Instance(); }
const SkillTables& SkillRows() { return MasterData::Instance(); }
const UnitTables& UnitRows() { return MasterData::Instance(); }
const VillageTables& VillageRows() { return MasterData::Instance(); }

const MasterDataPlayer& CurrentPlayer() { return MasterData::Instance().Player(); }

}  // namespace talvora
