/*
 * RunDueHabits finds out which habits are due for a player and runs their deeds one after another.
 * Most deeds let ChooseNeighbour filter the people within the player's session, then pass a
 * request to the server under the chosen neighbour's id, through Ask or Send. An id of 0 means
 * that nobody fits. Due times are kept in each player's own state, but one random generator serves
 * all players, so an extra draw in one deed changes later choices everywhere.
 */
#include "peers/population/Habits.hpp"

#include <algorithm>

#include "client/protocol/messages/community/Boards.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/GuildMembers.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "peers/chat/ChatServer.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/Friendships.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/OneOf.hpp"
#include "peers/player/PlayerRecord.hpp"
#include "peers/player/Stand.hpp"
#include "peers/population/Preparation.hpp"
#include "peers/server/GameServer.hpp"

namespace talvora {
namespace {

using Person = Census::Person;

const Friendships& GetFriendships(Session& session) { return session.SharedState<Friendships>(); }
// The neighbour's id comes first, so this is true if the neighbour follows the player. It says
// nothing about the opposite direction, and FollowBack relies on that difference.
bool IsFollowedBy(Session& player, const Person& person) {
  return GetFriendships(player).IsFriend(person.Id, player.MemberId);
}
bool AcceptAnyone(Session&, const Person&) { return true; }

}  // namespace

Habits::Deed Habits::FindDeed(const std::string& habit) {
  // Where the message type is null, nothing that the player sends postpones the habit. For
  // example, "buy" waits anew after the player registers goods, while "gem" keeps to its
  // timetable.
  static const std::map<std::string, Deed> deeds{
      {"befriend", {&Habits::AskToBeBestFriends, nullptr}},
      {"follow", {&Habits::FollowBack, &AddFriendRequest::kMessageType}},
      {"agree", {&Habits::AcceptBestFriend, &EachOtherFriendRequest::kMessageType}},
      {"gem", {&Habits::GiveGem, nullptr}},
      {"points", {&Habits::GivePoints, nullptr}},
      {"post", {&Habits::PostOnBoard, nullptr}},
      {"buy", {&Habits::Buy, &RegisterGoodsRequest::kMessageType}},
      {"admit", {&Habits::AcceptGuildApplicant, &JoinGuildRequest::kMessageType}},
      {"join", {&Habits::Join, &CreateGuildRequest::kMessageType}},
      {"chat", {&Habits::Chat, nullptr}}};
  if (!deeds.contains(habit)) throw std::invalid_argument("unknown habit " + habit);
  return deeds.at(habit);
}

// The server, the chat and the neighbourhood are kept as references, so they must outlive this
// object.
Habits::Habits(GameServer& server, ChatServer& chat, const Neighbourhood& neighbourhood, std::uint64_t seed,
               std::function<void(std::int64_t, std::int64_t)> readyToBuy)
    : server_(server), chat_(chat), neighbourhood_(neighbourhood), readyToBuy_(std::move(readyToBuy)), dice_(seed) {
  // Looking up the names here makes an unknown one fail at construction, not during play. The
  // order must stay that of the habits, because RunDueHabits uses one index for both lists.
  for (const Census::Habit& habit : neighbourhood.Who.Habits) deeds_.push_back(FindDeed(habit.Name));
}

void Habits::RunDueHabits(std::int64_t member, const std::vector<MessagePtr>& comingRequests) {
  const std::vector<Census::Habit>& habits = neighbourhood_.Who.Habits;
  std::vector<std::size_t> due;
  server_.RunAs(member, [&](Session& session) {
    NeighbourlyTurns& turns = session.State<NeighbourlyTurns>();
    if (turns.IsLeftAlone) return;
    // EventStart only matters until the first due times exist. The loop that follows fills just
    // the missing end of the list, so a player whose list is shorter than the current habits keeps
    // the old times and gets new ones for the rest.
    if (turns.Due.empty() && session.State<PlayerRecord>().User.EventStart == 0) return;  // still in the tutorial
    while (turns.Due.size() < habits.size()) turns.Due.push_back(session.Now + habits[turns.Due.size()].After);
    for (std::size_t index = 0; index < habits.size(); ++index) {
      if (turns.Due[index] <= session.Now) {
        due.push_back(index);
        // Counts from now, not from the missed time, so that turns don't pile up during an
        // absence. With a due time of 1000 and Every at 100, a call at 1350 runs one turn and sets
        // 1450.
        turns.Due[index] = session.Now + habits[index].Every;
      }
      // Types are compared by address. A null Answers never matches, since a message type's
      // address isn't null.
      const auto isAnswered = [&](const MessagePtr& each) { return &each->GetMessageType() == deeds_[index].Answers; };
      // Replaces even the time set just above. A habit that was already due still runs in this
      // call.
      if (std::ranges::any_of(comingRequests, isAnswered)) turns.Due[index] = session.Now + habits[index].After;
    }
  });
  // The deeds run after the session above has ended, and open sessions of their own. With Times at
  // 3, a deed chooses its neighbour three times, and each choice sees what the previous one
  // changed.
  for (const std::size_t index : due)
    for (std::int32_t time = 0; time < habits[index].Times; ++time) (this->*deeds_[index].Do)(member);
}

std::int64_t Habits::ChooseNeighbour(std::int64_t member, const std::function<bool(Session&, const Person&)>& fits) {
  std::vector<std::int64_t> fitting;
  // Tests every person without stopping at the first match. AskToBeBestFriends needs this, as it
  // counts inside its condition.
  server_.RunAs(member, [&](Session& session) {
    for (const Person& person : neighbourhood_.Who.People)
      if (fits(session, person)) fitting.push_back(person.Id);
  });
  return fitting.empty() ? 0 : PickRandom(fitting, dice_);
}

// Handles a request as if the neighbour had sent it.
std::int32_t Habits::Send(std::int64_t neighbour, const XDR::IMessage& request) {
  // Makes the neighbour look recently active. The time stays changed even if the request is then
  // refused.
  server_.RunAs(neighbour, [](Session& own) { own.State<Account>().LastLogin = own.Now; });
  return server_.Ask(neighbour, request);
}

template <class Request>
bool Habits::Ask(std::int64_t neighbour, std::int64_t about) {
  Request request;
  request.UserID = about;
  // A result of 0 means that the request was accepted. Without a neighbour, nothing is sent.
  return neighbour != 0 && Send(neighbour, request) == 0;
}

// Sends a friend request from a stranger near the player's level, unless too many requests are waiting.
void Habits::AskToBeBestFriends(std::int64_t member) {
  constexpr std::int32_t LevelsApart = 5, MaxWaiting = 3;
  std::int32_t waiting = 0;
  const std::int64_t stranger = ChooseNeighbour(member, [&](Session& player, const Person& person) {
    // Counted before the level is checked, so that requests from neighbours outside the range also
    // use up the limit. A player at level 12 gets strangers from level 7 to 17.
    if (GetFriendships(player).StatusOf(person.Id, member) == Friendships::Status::Asked) ++waiting;
    return !IsFollowedBy(player, person) &&
           std::abs(person.Level - player.State<PlayerRecord>().User.Level) <= LevelsApart;
  });
  // The count is complete only once ChooseNeighbour has returned. The second request depends on
  // the success of the first.
  if (waiting < MaxWaiting && Ask<AddFriendRequest>(stranger, member)) Ask<EachOtherFriendRequest>(stranger, member);
}

void Habits::FollowBack(std::int64_t member) {
  const auto isFollowed = [&](Session& player, const Person& person) {
    return GetFriendships(player).IsFriend(member, person.Id) && !IsFollowedBy(player, person);
  };
  Ask<AddFriendRequest>(ChooseNeighbour(member, isFollowed), member);
}

void Habits::AcceptBestFriend(std::int64_t member) {
  const auto isAsked = [&](Session& player, const Person& person) {
    // The player's id comes first here, so this finds requests made by the player.
    // AskToBeBestFriends uses the reverse order for requests made by neighbours.
    return GetFriendships(player).StatusOf(member, person.Id) == Friendships::Status::Asked;
  };
  Ask<EachOtherFriendAcceptRequest>(ChooseNeighbour(member, isAsked), member);
}

template <class Request>
void Habits::DoFavour(std::int64_t member, SocialLog::Kind favour) {
  const auto mayGive = [&](Session& player, const Person& person) {
    // Leaves out followers whose favour of this kind is already in the player's current log, so
    // that another one gets a turn.
    return IsFollowedBy(player, person) && !SocialLog::GetCurrent(player).HasDone(favour, person.Id, member);
  };
  Ask<Request>(ChooseNeighbour(member, mayGive), member);
}

void Habits::GiveGem(std::int64_t member) { DoFavour<TownSendGemRequest>(member, SocialLog::Kind::Gem); }
void Habits::GivePoints(std::int64_t member) { DoFavour<GetFriendPointRequest>(member, SocialLog::Kind::FriendPoint); }

void Habits::PostOnBoard(std::int64_t member) {
  const std::int64_t writer = ChooseNeighbour(member, IsFollowedBy);
  if (writer == 0) return;
  WriteBoardRequest request;
  request.UserID = member;
  server_.RunAs(member, [&](Session& session) {
    // The text is chosen in the player's session, not the writer's, so that it is in the language
    // of the board's owner.
    request.Message = neighbourhood_.ChooseSaying("post", session, dice_, session.State<Board>().LastMessage());
  });
  Send(writer, request);
}

// Buys the oldest offer whose price is acceptable by now. Advertised offers can be bought by any neighbour, others only
// by the player's friends.
void Habits::Buy(std::int64_t member) {
  std::optional<Proto_Slot> oldest;
  const std::int64_t follower = ChooseNeighbour(member, IsFollowedBy);
  server_.RunAs(member, [&](Session& session) {
    for (const auto& [slotId, slot] : session.State<Stand>().Data.Slots) {
      // A follower of 0 counts as false, so without followers only advertised slots remain.
      const bool isSeen =
          Stand::SlotStatus{slot.Status} == Stand::SlotStatus::Register && (slot.IsAdvertise || follower);
      if (!isSeen || Stand::GetEarliestSaleTime(slot) > session.Now) continue;
      // Keeps a copy, because the slot is still needed after the session ends. If two offers are
      // equally old, the first one found stays.
      if (!oldest || slot.RegisterTime < oldest->RegisterTime) oldest = slot;
    }
  });
  if (!oldest) return;
  const std::int64_t buyer = oldest->IsAdvertise ? ChooseNeighbour(member, AcceptAnyone) : follower;
  // Must come before the request, which would otherwise be judged by whatever gold and space the
  // neighbour happens to have.
  readyToBuy_(buyer, member);
  BuyGoodsRequest request;
  request.userId = member;
  request.slotId = oldest->SlotId;
  request.ItemId = oldest->ItemId;
  Send(buyer, request);
}

void Habits::AcceptGuildApplicant(std::int64_t member) {
  const auto hasHisApplication = [&](Session& player, const Person& person) {
    const Guild* guild = player.SharedState<GuildRegister>().FindByMember(person.Id);
    // Only the guild's master can answer, so the neighbour chosen is the master of a guild to
    // which the player has applied.
    return guild && guild->Master == person.Id && guild->HasApplicant(member);
  };
  Ask<AcceptGuildMemberRequest>(ChooseNeighbour(member, hasHisApplication), member);
}

void Habits::Join(std::int64_t member) {
  constexpr std::size_t MembersWanted = 6;  // fewer than the limit, to leave room for real players
  JoinGuildRequest request;
  server_.RunAs(member, [&](Session& session) {
    const Guild* guild = session.SharedState<GuildRegister>().FindByMember(member);
    if (!guild || guild->Master != member) return;
    // Applicants count as well, so that unanswered applications don't pile up. With 4 members and
    // 1 applicant, one more neighbour applies; with 2 applicants, none does. The id stays empty if
    // the player isn't a guild's master, which ends the deed below.
    if (guild->Members.size() + guild->Applicants.size() < MembersWanted) request.GuildGUID = guild->Id;
  });
  if (request.GuildGUID.empty()) return;
  const std::int64_t joiner = ChooseNeighbour(member, [](Session& player, const Person& person) {
    GuildRegister& guilds = player.SharedState<GuildRegister>();
    return !guilds.FindByMember(person.Id) && !guilds.HasApplied(person.Id);
  });
  if (joiner != 0) Send(joiner, request);
}

void Habits::Chat(std::int64_t member) {
  // The speaker can be any neighbour, friend or not. The line goes directly to the chat server
  // instead of through Send, so the speaker's last login doesn't change.
  const Person& speaker = PickRandom(neighbourhood_.Who.People, dice_);
  server_.RunAs(member, [&](Session& session) {
    chat_.PostToChannelOf(member, {speaker.Id, speaker.Name, neighbourhood_.ChooseSaying("chatter", session, dice_)});
  });
}

}  // namespace talvora
