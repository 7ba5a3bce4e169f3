/*
 * Connects the simulated players to the server through a hook that runs before a member's batch of
 * requests. The hook brings the neighbours up to date, prepares a new player if a description is
 * waiting, builds the villages that the requests ask for, and then runs the due habits. Chat
 * replies take a separate path, through a callback given to the chat server. Without neighbours,
 * the habits and the chat replies are left out, but characters' villages and prepared players
 * still work.
 */
#include "peers/population/Population.hpp"

#include <deque>

#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/protocol/messages/community/Boards.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "engine/base/Log.hpp"
#include "peers/chat/ChatServer.hpp"
#include "peers/handlers/Handlers.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/OneOf.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/population/Habits.hpp"
#include "peers/population/Preparation.hpp"

namespace talvora {
namespace {

// Returns the member whose village, board or friends are requested, or 0.
std::int64_t HostOf(const XDR::IMessage& request) {
  if (const auto* visit = XDR::As<FriendTownDecoDataRequest>(request)) return visit->UserID;
  if (const auto* board = XDR::As<QueryBoardListRequest>(request)) return board->UserID;
  if (const auto* friends = XDR::As<QueryFriendListRequest>(request)) return friends->UserID;
  // Other requests need no village, and SetUpHost does nothing for 0.
  return 0;
}

// Returns the callback that writes the chat messages of simulated players. In a guild's channel, only members of the
// guild write. The callback runs on the chat thread, so it needs its own random number generator.
ChatServer::SimulatedReplies CreateChatCompany(GameServer& server, std::shared_ptr<const Neighbourhood> neighbourhood,
                                               std::uint64_t seed) {
  // The generator is held by a shared pointer, so copies of the callback continue one sequence
  // instead of each repeating it. The callback also shares ownership of the neighbourhood, but the
  // server is a plain reference and must outlive it.
  return [&server, neighbourhood, dice = std::make_shared<Random>(seed)](std::int64_t member, bool isGuild,
                                                                         ChatServer::Occasion occasion) {
    std::vector<ChatServer::Line> lines;
    server.RunAs(member, [&](Session& session) {
      const Guild* guild = session.SharedState<GuildRegister>().FindByMember(member);
      std::vector<const Census::Person*> present;
      // In a guild channel, a member without a guild leaves this list empty, and then nobody
      // speaks.
      for (const Census::Person& person : neighbourhood->Who.People)
        if (!isGuild || (guild && guild->HasMember(person.Id))) present.push_back(&person);
      const auto say = [&](const char* what) {
        if (present.empty()) return;
        const Census::Person& speaker = *PickRandom(present, *dice);
        lines.push_back({speaker.Id, speaker.Name, neighbourhood->ChooseSaying(what, session, *dice)});
      };
      // Entering a channel brings two lines, each from a speaker drawn separately. On other
      // occasions there is a reply about half of the time.
      if (occasion == ChatServer::Occasion::Entered) {
        say(isGuild ? "guild" : "chatter");
        say("greeting");
      } else if (dice->bits() % 2 == 0) {
        say("reply");
      }
    });
    return lines;
  };
}

}  // namespace

// Must stay at one address, because the preparation and the habits hold callbacks with a pointer
// to it.
class Population::Impl {
 public:
  Impl(GameServer& server, const HandlerContext& context, const std::filesystem::path& folder, bool hasNeighbours)
      : server_(server),
        context_(context),
        plans_(*context.World, folder / "village-plans.txt"),
        neighbourhood_(std::make_shared<Neighbourhood>(*context.World, plans_, folder / "neighbours")),
        preparation_(*context.World, plans_, folder / "players",
                     [this](ActingPlayer& player) { neighbourhood_->AddNeighbours(player.Session); }) {
    // The neighbourhood exists even without neighbours, since characters borrow their villages
    // from its people.
    if (!hasNeighbours) return;
    habits_.emplace(server, *context.Chat, *neighbourhood_, context.Seed, std::bind_front(&Impl::PrepareBuyer, this));
    context.Chat->SetSimulatedReplies(CreateChatCompany(server, neighbourhood_, context.Seed));
  }

  void BeforeBatch(std::int64_t member, const std::vector<MessagePtr>& requests) {
    // Neighbours get no neighbours' attention themselves, so their requests don't set off further
    // habits.
    if (neighbourhood_->Who.Find(member)) return;
    bool isAwaited = false, isBehind = false;
    if (habits_ || !awaited_.empty()) {
      server_.RunAs(member, [&](Session& session) {
        isAwaited = !awaited_.empty() && session.State<PlayerRecord>().IsNew();
        isBehind = habits_ && Neighbourhood::IsUpdateDue(session);
      });
    }
    if (isBehind) {
      Players().RunWithTables([&](Session& session) {
        // In a new store this call already includes the first update, and the next one returns at
        // once. In later hours, this one returns and the next does the work.
        neighbourhood_->AddNeighbours(session);
        neighbourhood_->UpdateNeighbours(session);
      });
    }
    if (isAwaited) {
      // Removed from the queue before it is applied, so a description serves one player even if
      // applying it throws. With neighbours switched on, they have been added by now, so the
      // commands can refer to them.
      const std::string text = std::move(awaited_.front());
      awaited_.pop_front();
      PreparePlayer(member, text);
    }
    // Errors of the simulated neighbours must not stop the player's own requests.
    try {
      // The villages must exist before the requests are handled, so that the replies can show
      // them. If one fails, the remaining hosts and the habits are skipped for this batch.
      for (const MessagePtr& request : requests) SetUpHost(HostOf(*request), member);
      if (habits_) Players().RunWithTables([&](Session&) { habits_->RunDueHabits(member, requests); });
    } catch (const std::exception& error) {
      Log::error("the neighbours: ", error.what());
    }
  }

  // Tries the commands on a temporary server first, so that a mistake is reported now, and doesn't change this server.
  void PrepareNextPlayer(std::string text) {
    constexpr std::int64_t Anybody = 1;
    Storage store;
    GameServer trial(store);
    PlayerHandlers(trial, context_.World, context_.Seed).RunAs(Anybody, [&](ActingPlayer& player) {
      player.Session.State<Account>();  // only members can receive gifts from neighbours
      preparation_.Apply(player, text);
    });
    // Reached only if the trial succeeded. Descriptions are used in the order in which they were
    // added, one for each new player.
    server_.RunAs(0, [&](Session&) { awaited_.push_back(std::move(text)); });
  }

  void PreparePlayer(std::int64_t member, const std::string& text) {
    // Applies the commands directly, without a trial, so an error reaches the caller.
    Players().RunAs(member, [&](ActingPlayer& player) { preparation_.Apply(player, text); });
  }

 private:
  const PlayerHandlers& Players() const { return *context_.Players; }

  void SetUpHost(std::int64_t host, std::int64_t guest) {
    if (host == 0) return;
    // An id that isn't a neighbour's belongs to a character or a real player; SetUpCharacter tells
    // them apart.
    if (!neighbourhood_->Who.Find(host)) return SetUpCharacter(host);
    // Stays false if the neighbours were never added to this store, and then no village is built
    // for them.
    bool hasMovedIn = false;
    server_.RunAs(host, [&](Session& session) { hasMovedIn = Neighbourhood::AreNeighboursAdded(session); });
    if (hasMovedIn)
      Players().RunAs(host, [&](ActingPlayer& own) { neighbourhood_->SetUpNeighbour(own, guest, preparation_); });
  }

  void SetUpCharacter(std::int64_t id) {
    bool isCharacter = false;
    Players().RunWithTables([&](Session&) { isCharacter = DungeonRows().IsNpcFriend(id); });
    // Leaves real players' villages alone.
    if (!isCharacter) return;
    Players().RunAsCharacter(id, [&](ActingPlayer& own) { neighbourhood_->SetUpCharacter(own, preparation_); });
  }

  void PrepareBuyer(std::int64_t neighbour, std::int64_t seller) {
    // Must come first, because building the village replaces the record and would discard the
    // gold. It also means that a later visit finds the village built and doesn't reset the
    // neighbour.
    SetUpHost(neighbour, seller);
    Players().RunAs(neighbour, [](ActingPlayer& own) {
      // Repeated before each purchase, so earlier ones can't leave the neighbour short of gold or
      // space.
      own.Record.Inventory = {};
      own.Record.User.Gold = 1'000'000;
    });
  }

  GameServer& server_;
  HandlerContext context_;
  // Declared before the neighbourhood and the preparation, because members are initialised in this
  // order and both take the plans.
  VillagePlans plans_;
  std::shared_ptr<const Neighbourhood> neighbourhood_;
  Preparation preparation_;
  // Empty if there are no neighbours, which BeforeBatch uses as its test.
  std::optional<Habits> habits_;
  std::deque<std::string> awaited_;  // descriptions of the next new players; only used while the server is locked
};

Population::Population(GameServer& server, const HandlerContext& context, const std::filesystem::path& folder,
                       bool hasNeighbours)
    : impl_(std::make_shared<Impl>(server, context, folder, hasNeighbours)) {
  // The hook shares ownership of the implementation, which therefore lives as long as the server
  // keeps the hook, even if this object is destroyed earlier.
  server.SetBatchHook(std::bind_front(&Impl::BeforeBatch, impl_));
}

void Population::PrepareNextPlayer(std::string text) { impl_->PrepareNextPlayer(std::move(text)); }
void Population::PreparePlayer(std::int64_t memberId, const std::string& text) { impl_->PreparePlayer(memberId, text); }

}  // namespace talvora
