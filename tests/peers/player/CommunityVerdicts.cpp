/*
 * Compares the rules that the client applies to one player's community and quest actions with the
 * answers of the server. SetUp creates the other players, and ShuffleCommunity writes a random
 * situation straight into the server's states. TryCommunity and TryQuests then ask the client's
 * rules for verdicts and hand each to Try with the request that the verdict is about. Bob is the
 * fixed counterpart: the player may join his guild, befriend him and write on his board. Cases
 * where the two sides can differ, such as a lack of room, are left out of the comparison.
 */
#include "client/actions/quests/NewbieQuests.hpp"
#include "client/actions/quests/Quests.hpp"
#include "client/actions/social/Boards.hpp"
#include "client/actions/social/Friends.hpp"
#include "client/actions/social/Guild.hpp"
#include "client/actions/social/Mail.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/GuildMembers.hpp"
#include "client/protocol/messages/community/GuildMissions.hpp"
#include "client/protocol/messages/community/NewbieQuests.hpp"
#include "client/protocol/messages/events/ProtectedScripts.hpp"
#include "client/protocol/messages/events/Quests.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/EventList.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/state/GameData.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/Friendships.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/Mailbox.hpp"
#include "peers/player/NewbieQuests.hpp"
#include "tests/peers/player/SameVerdictTest.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora::Actions {

// Both ends are included, so the crowd has 80 players, with ids well above the 1 to 4 of the named
// ones.
constexpr std::int64_t FirstOfCrowd = 101, LastOfCrowd = 180;

// Creates more players than a player can befriend, and a guild for Bob.
void SameVerdictTest::SetUp() {
  // Must come first, since it gives Bob his name, level and gold before he creates a guild below.
  CommunityServerTest::SetUp();
  for (std::int64_t id = FirstOfCrowd; id <= LastOfCrowd; ++id) {
    // The crowd never logs in. Its accounts and member numbers are written directly into the
    // states.
    Change<Account>(id, [](Account& account) { account.Created = 1; });
    Change(id, [id](PlayerRecord& player) { player.User.MemberNo = id; });
  }
  // ShuffleCommunity dereferences the result of looking up Bob's guild without a check, so this
  // guild has to exist before the first shuffle.
  Do(Bob, With(&CreateGuildRequest::Name, "Owls"));
}

// Randomly changes the player's age in the game, guild and friendship with Bob.
void SameVerdictTest::ShuffleCommunity(PlayerRecord& player) {
  // The factor applies to both branches: if Below(9) gives 3, the player was created 3 * 86'400 =
  // 259'200 seconds ago. Six days gets half of the draws to itself.
  player.User.CreateTime = static_cast<std::int32_t>(peers.Game().Now() - (Perhaps() ? 6 : Below(9)) * 86'400);
  player.User.NewbieQuestRewardReceived = Below(4) == 0;
  const bool hasClaimed = Perhaps();
  Change<StoredNewbieQuests>(self_, [&](StoredNewbieQuests& quests) {
    // With hasClaimed set, all quests count as received. Otherwise each is drawn separately, which
    // would rarely produce the case where all are.
    for (Proto_NewbieQuest& quest : quests.Data.Quests) quest.Received = hasClaimed || Perhaps();
  });

  Change<GuildRegister>(0, [&](GuildRegister& guilds) {
    // Ends the membership left by an earlier shuffle, so that the early return below leaves the
    // player without a guild.
    guilds.RemovePlayer(self_);
    if (Below(3) == 0) return;
    if (Below(3) == 0)
      guilds.AddMember(*guilds.FindByMember(Bob), self_);
    else
      guilds.Create(self_);
    Guild& guild = *guilds.FindByMember(self_);
    // The level has to be set before Exp and Stars, because both are computed from the table row
    // of the new level. If the player joined Bob's guild, these values change for Bob too.
    guild.Level = 1 + Below(10);
    // Aims at the edges: either no experience or exactly the amount for a level-up, and stars
    // either at the maximum or a little below it.
    guild.Exp = Below(2) * static_cast<std::int64_t>(guild.GetLevelRow()->GetLevelUpExp());
    guild.Stars = static_cast<std::int64_t>(guild.GetLevelRow()->GetGuildStarMax()) - Below(2) * Below(500);
  });

  Change<GuildMissions>(self_, [](GuildMissions& missions) { missions.Day = 0; });  // so that new missions are drawn

  Change<Friendships>(0, [&](Friendships& friendships) {
    // Clears only the player's own side. Bob's side is then added in each shuffle, while the
    // player's side and the mutual state depend on the draws.
    friendships.Remove(self_, Bob);
    friendships.Add(Bob, self_);
    if (Perhaps()) friendships.Add(self_, Bob);
    if (Below(3) == 0) friendships.MakeMutual(self_, Bob);
    const bool isPopular = Perhaps();
    // Adds or removes the whole crowd, so the player's list is either beyond its limit or free of
    // these ids.
    for (std::int64_t id = FirstOfCrowd; id <= LastOfCrowd; ++id)
      isPopular ? friendships.Add(self_, id) : friendships.Remove(self_, id);
  });
  Change<talvora::Board>(Bob, [&](talvora::Board& board) { board.Data.IsEachOtherFriend = Perhaps(); });
}

void SameVerdictTest::TryCommunity() {
  Try(CanCreateGuild(), With(&CreateGuildRequest::Name, "Moles"));
  // One amount serves both the client's rule and the request, or the two verdicts would be about
  // different donations.
  const std::int32_t gold = Below(1000);
  const std::int32_t mission =
      AnyOf(GuildRows().GetGuildQuests(GuildTables::GuildQuest::Grade::Star1), [](const auto& row) {
        return CanCompleteGuildMission(row->GetId());
      })->GetId();
  Try(CanDonate(gold), With(&GuildDonationRequest::Amount, gold));
  Try(CanCompleteGuildMission(mission), With(&CompleteGuildMissionRequest::MissionId, mission));
  Try(CanLevelUpGuild(), LevelUpGuildRequest());

  Try(CanAddFriend(), With(&AddFriendRequest::UserID, Cat));
  // The client's rule takes the board's setting as an argument, so it is read from the server's
  // answer to a board query first.
  const MessagePtr board = peers.Game().DryRun(self_, With(&QueryBoardListRequest::UserID, Bob));
  Try(CanWriteOnBoard(Bob, XDR::As<QueryBoardListResponse>(*board)->IsEachOtherFriend),
      With(&WriteBoardRequest::UserID, Bob, &WriteBoardRequest::Message, "Hello"));
}

void SameVerdictTest::TryQuests() {
  const std::int32_t serial = AnyOf(Quests().GetGameEvents().All())->Serial;
  Try<GameEventSystem::AcceptQuestRequest>(
      CanAcceptQuest(serial), [&](auto& request) { request.EventSerial = serial, request.Slot = FirstWorldSlot; });
  Try<GameEventSystem::PurchaseQuestRegenRequest>(CanSkipQuestWait(serial),
                                                  [&](auto& request) { request.EventSerial = serial; });

  // Only the client checks whether there is room for the reward.
  const auto event =
      AnyOf(Quests().GetGameEvents().All(), [](const auto& each) { return CanCompleteQuest(each->Serial); });
  // An event need not have a quest object. Without one, deleting and completing are not tried.
  if (const auto quest = Quests().GetQuest(event->Serial)) {
    const auto about = [&](auto& request) { request.EventSerial = quest->Serial(); };
    Try<GameEventSystem::EventCancelRequest>(CanDeleteQuest(quest->Serial()), about);
    if (const Verdict verdict = CanCompleteQuest(quest->Serial()); verdict.Why != Reason::Room)
      Try<GameEventSystem::EventCompleteRequest>(verdict,
                                                 [&](auto& request) { about(request), request.Time = quest->ID(); });
  }
  const auto mission =
      AnyOf(Achievements().GetAchievements(), [](const auto& each) { return CanClaimAchievement(each->Serial()); });
  const Verdict verdict = CanClaimAchievement(mission->Serial());
  // As with quests, a refusal for lack of room can't be compared. Here a lack of room for a cart
  // is a separate reason.
  if (verdict.Why != Reason::Room && verdict.Why != Reason::CartRoom)
    Try<GameEventSystem::ExecuteProtectedScriptRequest>(verdict, [&](auto& request) {
      request.EventSerial = mission->Serial();
      // The server is told which script to run, so the name is derived from the same event whose
      // serial is sent.
      request.ScriptName = RewardScriptOf(*Quests().GetGameEvents().Get(mission->Serial()));
    });

  const auto cartId = static_cast<std::int16_t>(Acting().GetCurrentCartId());
  // Copies the client's current cart into the server's record, so that both sides judge the quests
  // below with the same cart.
  Change(self_, [cartId](PlayerRecord& player) { player.User.CartId = cartId; });
  for (const auto& quest : NewbieQuests().GetNewbieQuestWithDay(1 + Below(7))) {
    const auto claim =
        With(&GetNewbieRewardRequest::day, quest->QuestDay(), &GetNewbieRewardRequest::questId, quest->QuestId());
    Try(CanClaimNewbieQuest(quest->QuestId(), quest->CurrentValue(), quest->Received()), claim);
    // Where the client allows the claim, the server's answer must also show that the reward did
    // not go to the mailbox instead.
    if (!CanClaimNewbieQuest(*quest)) continue;
    const MessagePtr answer = peers.Game().DryRun(self_, claim);
    EXPECT_FALSE(Rewards(XDR::As<GetNewbieRewardResponse>(*answer)->reward).IsSendedMailBox())
        << "the player has room for the reward";
  }
  Try(CanReceiveNewbieCart(), GetNewbieQuestCompleteRequest());

  const Rewards::Reward gift =
      AnyOf(std::vector<Rewards::Reward>{{RewardType::Gold, 0, 5},
                                         {RewardType::Item, sample::Timber, 1 + Below(150)},
                                         {RewardType::Unit, sample::Goose, 1 + Below(50)},
                                         {RewardType::Piggy, TreeFeller, 1 + Below(50)},
                                         {RewardType::Cart, AnyOf(CartRows().GetCartArray())->Id, 1}});
  peers.Game().RunAs(self_, [&](Session& session) {
    // The mailbox is replaced by an empty one before the delivery, which is why the request below
    // can count on the gift having mail id 1.
    session.State<Mailbox>() = {};
    session.State<Mailbox>().Deliver(Mailbox::Kind::Gift, gift, session.Now);
  });
  Try<MailReceiveRequest>(CanClaimMail(gift), [](auto& request) { request.MailId = 1; });
}

}  // namespace talvora::Actions
