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
    if (const XDR::IMessage* list = tableNamed(table.Name)) table.Load(*this, *list->Clone());
  }
}

void MasterData::ConnectPlayer(std::shared_ptr<const MasterDataPlayer> player) {
  player_ = player ? std::move(player) : std::make_shared<MasterDataPlayer>();
}

}  // namespace talvora
