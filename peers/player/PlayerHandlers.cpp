#include "peers/player/PlayerHandlers.hpp"

#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/NewPlayer.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora {
namespace {

class TablePlayer final : public MasterDataPlayer {
 public:
  explicit TablePlayer(ActingPlayer& player) : player_(player) {}

  std::uint32_t Level() const override { return static_cast<std::uint32_t>(player_.Level()); }
  bool CheckGoods(Currency currency, std::int64_t price) const override {
    return currency == Currency::None || player_.GetGoods(currency) >= price;
  }
  void Decrease(Currency currency, std::int32_t amount) const override { player_.Pay(currency, amount); }
  std::int32_t GetItemCount(std::int32_t itemId) const override {
    return static_cast<std::int32_t>(player_.GetItemCount(itemId));
  }
  std::uint32_t GetUnitLevel(std::int32_t unitId) const override {
    return static_cast<std::uint32_t>(player_.Unit(unitId).Level);
  }
  std::int32_t GetBuildingMapCount(std::int32_t buildingId) const override {
    return player_.CountBuildings(buildingId, false);
  }
  std::int32_t GetBuildingInventoryCount(std::int32_t buildingId) const override {
    return player_.CountBuildings(buildingId, true);
  }
  std::optional<std::int32_t> GetBuildingLevel(BuildingTables::Building::BuildingType type) const override {
    const Proto_Building* building = player_.FirstBuilding(type);
    return building ? std::optional<std::int32_t>(building->Level) : std::nullopt;
  }
  bool IsBushUnlocked(std::int32_t bushId) const override {
    return std::ranges::count(player_.Record.Bushes.Bushes, bushId) > 0;
  }
  std::vector<std::int32_t> GetGroups(AchievementTables::AchievementType type) const override {
    std::vector<std::int32_t> groups;
    for (const auto& event : player_.Record.Events.Events.GameEventData) {
      const bool isMission = event.Type == GameEventSystem::EventTypes::Achievement;
      const auto row = isMission ? AchievementRows().GetAchievementData(event.ID) : nullptr;
      if (row && row->Type == type) groups.push_back(row->Group);
    }
    return groups;
  }

 private:
  ActingPlayer& player_;
};

}  // namespace

PlayerHandlers::PlayerHandlers(GameServer& server, std::shared_ptr<const SampleWorld> content, std::uint64_t seed)
    : server_(server), tables_(std::make_shared<Tables>(std::move(content), seed)) {}

void PlayerHandlers::As(std::int64_t memberId, const std::function<void(ActingPlayer&)>& act) const {
  server_.As(memberId, [&](Session& session) { tables_->As(session, act); });
}

void PlayerHandlers::AsCharacter(std::int64_t id, const std::function<void(ActingPlayer&)>& act) const {
  server_.As(id, [&](Session& session) { tables_->As(session, session.State<CharacterRecord>(), act); });
}

void PlayerHandlers::WithTables(const std::function<void(Session&)>& act) const {
  server_.As(0, [&](Session& session) { tables_->Use([&] { act(session); }); });
}

void PlayerHandlers::Tables::Use(const std::function<void()>& act) {
  const SideWorld::Use use(world_);
  MasterData& tables = MasterData::Instance();
  // Not before the first player comes: in a process that also runs the game, that has drawn its masks by then.
  if (!std::exchange(isLoaded_, true)) {
    tables.Load([this](std::string_view name) { return content_->table(name); });
    for (const int map : content_->layoutIds())
      MasterData::Instance().SetMapObjectCompositionData(*content_->layout(map));
  }
  tables.ConnectPlayer(nullptr);  // the one before is gone
  act();
}

void PlayerHandlers::Tables::As(Session& session, const std::function<void(ActingPlayer&)>& act) {
  As(session, session.State<PlayerRecord>(), [&](ActingPlayer& player) {
    if (player.Record.IsNew()) StartNewPlayer(player, *content_);
    for (const auto& happen : BeforeEach) happen(player);
    const std::int32_t level = player.Level();
    act(player);
    if (player.Level() > level) PostProgress(player, Board::PostType::LevelUp, player.Level());
  });
}

void PlayerHandlers::Tables::As(Session& session, PlayerRecord& record, const std::function<void(ActingPlayer&)>& act) {
  Use([&] {
    ActingPlayer player(session, record, dice_);
    MasterData::Instance().ConnectPlayer(std::make_shared<TablePlayer>(player));
    act(player);
    MasterData::Instance().ConnectPlayer(nullptr);
  });
}

}  // namespace talvora
