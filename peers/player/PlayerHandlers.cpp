/*
 * Runs actions on behalf of a player, with the server's tables in place of those of the game.
 * GameServer supplies the session, Tables::Run switches to the side world and loads the tables on
 * first use, and Tables::RunAs builds the ActingPlayer and connects it to MasterData. Ordinary
 * players also pass through setup, the request hooks and the level-up post, whereas characters
 * skip these.
 */
#include "peers/player/PlayerHandlers.hpp"

#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/NewPlayer.hpp"
#include "peers/player/TablePlayer.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora {
namespace {

// Sets the player that tables and rules refer to, and resets it on destruction.
class Connected {
 public:
  explicit Connected(std::shared_ptr<const MasterDataPlayer> player) {
    MasterData::Instance().SetPlayer(std::move(player));
  }
  // Runs on exceptions too, so a refused request doesn't leave MasterData pointing at a player
  // that is gone.
  ~Connected() { MasterData::Instance().SetPlayer(nullptr); }
  Connected(const Connected&) = delete;
  Connected& operator=(const Connected&) = delete;
};

}  // namespace

PlayerHandlers::PlayerHandlers(GameServer& server, std::shared_ptr<const SampleWorld> content, std::uint64_t seed)
    : server_(server), tables_(std::make_shared<Tables>(std::move(content), seed)) {}

void PlayerHandlers::RunAs(std::int64_t memberId, const std::function<void(ActingPlayer&)>& act) const {
  server_.RunAs(memberId, [&](Session& session) { tables_->RunAs(session, act); });
}

// Picks the overload with an explicit record, so the character's own record is used instead of a
// PlayerRecord.
void PlayerHandlers::RunAsCharacter(std::int64_t id, const std::function<void(ActingPlayer&)>& act) const {
  server_.RunAs(id, [&](Session& session) { tables_->RunAs(session, session.State<CharacterRecord>(), act); });
}

// Uses the session of member 0 and connects no player, so `act` can read tables but mustn't call
// rules that ask about the current player.
void PlayerHandlers::RunWithTables(const std::function<void(Session&)>& act) const {
  server_.RunAs(0, [&](Session& session) { tables_->Run([&] { act(session); }); });
}

void PlayerHandlers::Tables::Run(const std::function<void()>& act) {
  // Must come before the first access to MasterData, and stays in force until `act` has returned.
  const SideWorld::Use use(world_);
  MasterData& tables = MasterData::Instance();
  // Don't load the tables earlier. If the game runs in the same process, it changes the masks of all `Masked` values
  // when it starts, which would corrupt tables that are already loaded.
  if (!std::exchange(isLoaded_, true)) {
    tables.Load([this](std::string_view name) { return content_->table(name); });
    for (const int map : content_->layoutIds())
      MasterData::Instance().SetMapObjectCompositionData(*content_->layout(map));
  }
  act();
}

void PlayerHandlers::Tables::RunAs(Session& session, const std::function<void(ActingPlayer&)>& act) {
  RunAs(session, session.State<PlayerRecord>(), [&](ActingPlayer& player) {
    if (player.Record.IsNew()) SetUpNewPlayer(player, *content_);
    for (const auto& hook : RequestHooks) hook(player);
    // Read after the hooks, so that only levels gained in `act` are posted. A rise from 4 to 6
    // gives one post, with level 6.
    const std::int32_t level = player.Level();
    act(player);
    if (player.Level() > level) PostProgress(player, Board::PostType::LevelUp, player.Level());
  });
}

void PlayerHandlers::Tables::RunAs(Session& session, PlayerRecord& record,
                                   const std::function<void(ActingPlayer&)>& act) {
  Run([&] {
    ActingPlayer player(session, record, dice_);
    // Declared after `player`, so it is destroyed first. The view refers to `player` and mustn't
    // outlive it.
    const Connected connected(MakePlayerView(player));
    act(player);
  });
}

}  // namespace talvora
