/*
 * Serves the requests with which a player visits a neighbour's village, catches a piggy there,
 * exchanges gems with neighbours and sees a neighbour's cart drive by. The handlers share the
 * SocialLog, which remembers who did what for whom today. Visit records the visit in it, and
 * CatchPiggy refuses a player who has no such record, so the visit has to come first. Gems take
 * two steps: SendGem gives them through a Neighbour, and CollectGems pays out the gifts that wait
 * in the receiver's nest. Villages are shown from a copy of the neighbour's record.
 */
#include <algorithm>

#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/messages/community/FriendCarts.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/community/Neighbour.hpp"
#include "peers/player/OneOf.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Stand.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;
using Kind = SocialLog::Kind;

// The result stays the same all day, so that players can't find a piggy by visiting again.
bool HasPiggyToCatch(ActingPlayer& visitor, const Neighbour& host) {
  // The dice are seeded from the day and then reseeded with each id in turn, visitor first. The
  // order matters: when A visits B, the chain of seeds differs from the one for B visiting A, so
  // the two draws are separate. The player's own dice can't be used here, because they would give
  // a new result with each call.
  Random dice(static_cast<std::uint64_t>(SocialLog::GetCurrent(visitor.Session).Today()));
  for (const std::int64_t id : {visitor.Session.MemberId, host.Id()})
    dice = Random(dice.bits() ^ static_cast<std::uint64_t>(id));
  // The upper end of the range is excluded, so the draw is 0 to 99. A rate of 30 succeeds for 0 to
  // 29, a rate of 0 never succeeds and a rate of 100 always does.
  return dice.range(std::int64_t{0}, std::int64_t{100}) < PlayerRows().PlayerSettings()->PiggyCaptureRate;
}

// A driver who isn't among the owner's units counts as level 1, so the cart can still be shown.
std::int32_t DriverLevelOf(const PlayerRecord& owner, const Proto_Cart& cart) {
  const auto driver = std::ranges::find(owner.Units.UnitList, cart.Master_DriverId, &Proto_Unit::UnitId);
  return driver == owner.Units.UnitList.end() ? 1 : driver->Level;
}

void FillVillageData(const PlayerRecord& owner, FriendTownDecoDataResponse& answer) {
  answer.BottleExp = owner.User.BottleExp;
  answer.Bushes = owner.Bushes.Bushes;
  // The whole list is copied first and then reduced to the bushes that the tables place in the
  // village.
  std::erase_if(answer.Bushes, [](std::uint16_t bush) { return !VillageRows().IsBushMyVillage(bush); });
  for (const Proto_Building& building : owner.Village.BuildingList) {
    // Buildings in the inventory have no place in the village, so visitors don't get to see them.
    if (ActingPlayer::BuildingStatus{building.Status} == ActingPlayer::BuildingStatus::Inventory) continue;
    Proto_FriendBuilding& shown = answer.BuildingList.emplace_back();
    shown.UID = building.UID;
    shown.BuildingId = building.BuildingId;
    shown.Level = building.Level;
    shown.Status = building.Status;
    shown.Rotate = building.Rotate;
    shown.X = building.X;
    shown.Y = building.Y;
  }
  for (const Proto_Cart& cart : owner.Garage.Carts) {
    // A cart that isn't parked at a building has no positive BuildingUID; Park sets -1 when it
    // removes one. Such carts have to be skipped before the cast below, which would turn -1 into
    // 65535.
    if (cart.BuildingUID < 1) continue;
    Proto_FriendCart& shown = answer.Carts.emplace_back();
    shown.BuildingUID = static_cast<std::uint16_t>(cart.BuildingUID);
    shown.CartID = static_cast<std::uint16_t>(cart.Master_CartId);
    shown.DirverID = static_cast<std::uint8_t>(cart.Master_DriverId);
    shown.DriverLevel = DriverLevelOf(owner, cart);
  }
}

// The friendship grows only with the first visit of the day.
void RecordVisit(ActingPlayer& visitor, const Neighbour& host) {
  // This count rises with repeated visits too, because it comes before the check of the log.
  visitor.Count(ActionTypes::VillageVisitCount_OtherUser, -1);
  SocialLog& log = SocialLog::GetCurrent(visitor.Session);
  if (log.HasDone(Kind::Visit, visitor.Session.MemberId, host.Id())) return;
  // CatchPiggy looks for this deed, so it has to be stored even if the settings grant no
  // friendship.
  log.AddDeed(Kind::Visit, visitor.Session.MemberId, host.Id());
  const auto settings = PlayerRows().PlayerSettings();
  FriendshipsOf(visitor).AddExp(visitor.Session.MemberId, host.Id(), settings->FriendshipVisitSelf,
                                settings->FriendshipVisitFriend);
}

void Visit(ActingPlayer& player, const Neighbour& host, const SampleWorld& content,
           FriendTownDecoDataResponse& answer) {
  // The refusal comes before RecordVisit, so a visit to oneself is neither counted nor logged.
  if (host.Id() == player.Session.MemberId)
    throw Refusal(NetworkResultCode::INVALID_PARAMETER, "players can't visit themselves");
  RecordVisit(player, host);
  answer.UserID = host.Id();
  answer.Nickname = host.Profile().Name;
  answer.Level = host.Profile().Level;
  answer.PlayerIcon = host.Profile().PlayerIcon;
  answer.IsEachOtherFriend = host.Status() == Friendships::Status::Mutual;
  answer.IsReceive = host.CanReceive(Gift::Gem);
  answer.TodayRecvCount = host.CountReceived(Gift::Gem);
  // The draw knows nothing of gifts already given today, so the host's limit for piggies is
  // checked separately.
  answer.IsPiggyCapture = HasPiggyToCatch(player, host) && host.CanReceive(Gift::Piggy);
  // Characters aren't players, so no stand is looked up for them.
  answer.StandCount = host.IsCharacter() ? 0 : player.Session.StateOf<Stand>(host.Id()).CountOffers();
  FillVillageData(host.CopyRecord(content), answer);
}

void CatchPiggy(ActingPlayer& player, const TownPiggyCaptureRequest& request, TownPiggyCaptureResponse& answer) {
  const Neighbour host(player, request.UserID);
  const SocialLog& log = SocialLog::GetCurrent(player.Session);
  // The draw is repeated instead of relying on what the client was shown. It depends only on the
  // day, the two ids and the rate, so it agrees with the answer that Visit gave earlier the same
  // day.
  if (!log.HasDone(Kind::Visit, player.Session.MemberId, host.Id()) || !HasPiggyToCatch(player, host))
    throw Refusal(NetworkResultCode::REQUEST_OUT_OF_SEQUENCE, "the player hasn't seen a piggy there today");
  answer.UserID = host.Id();
  answer.Reward = player.Reward(host.Give(Gift::Piggy));
  // The log is held by reference and read after Give, so the number isn't one from before the
  // catch.
  answer.TodayCaptureCount = log.CountGiven(Gift::Piggy, player.Session.MemberId);
  player.Count(ActionTypes::PiggyCaptureCount, -1);
}

// SendGem reports this amount and CollectGems multiplies by it, so both have to take it from here
// to agree.
std::int32_t GemsPerGift() { return RulesOf(Gift::Gem)->RewardOtherCountBF; }  // one-sided friends get as many

void SendGem(ActingPlayer& player, const TownSendGemRequest& request, TownSendGemResponse& answer) {
  // The reward that Give returns is for the sender and arrives by mail. Give runs before the count
  // below, so an exception from it leaves the count as it was.
  MailReward(player, player.Session.MemberId, Neighbour(player, request.UserID).Give(Gift::Gem));
  player.Count(ActionTypes::GemSendCount, -1);
  answer.UserID = request.UserID;
  answer.Gem = GemsPerGift();
}

void ListReceivedGems(ActingPlayer& player, const QueryTownRecvGemListRequest&, QueryTownRecvGemListResponse& answer) {
  SocialLog& log = SocialLog::GetCurrent(player.Session);
  answer.TodaySendCount = log.CountGiven(Gift::Gem, player.Session.MemberId);
  // The nest holds collected and waiting gifts alike. With four gifts of which one is collected,
  // the answer lists four users but TodayRecvCount rises by only 1.
  for (const SocialLog::Deed* gift : log.GetGemsInNest(player.Session.MemberId)) {
    const Neighbour giver(player, gift->From);
    Proto_Flowerpot& entry = answer.Users.emplace_back();
    entry.UserID = giver.Id();
    entry.Nickname = giver.Profile().Name;
    entry.Level = giver.Profile().Level;
    if (gift->IsCollected) ++answer.TodayRecvCount;
  }
}

void CollectGems(ActingPlayer& player, const TownRecvGemRequest&, TownRecvGemResponse& answer) {
  std::int32_t count = 0;
  // The pointers lead into the log itself, so marking a gift here is what keeps it from being paid
  // again. The exchange returns the old mark, so only gifts that were still waiting are counted.
  for (SocialLog::Deed* gift : SocialLog::GetCurrent(player.Session).GetGemsInNest(player.Session.MemberId))
    if (!std::exchange(gift->IsCollected, true)) ++count;
  if (count == 0) throw Refusal(NetworkResultCode::MIN_REQUIREMENT_NOT_MET, "there are no gems in the nest");
  // Three waiting gifts of 5 gems each would pay 15 in one sum.
  answer.Gem = count * GemsPerGift();
  player.IncreaseGoods(Currency::Gem, answer.Gem);
}

// Sends the cart of a random neighbour across the world map. Leaves the answer empty if there is none.
void SendNeighbourCart(ActingPlayer& player, const SampleWorld& content, RandomFriendCreateResponse& answer) {
  constexpr std::int64_t ShortestWait = 30, LongestWait = 180;  // seconds
  if (player.Level() < PlayerRows().PlayerSettings()->RandomFriendStart) return;
  std::vector<Neighbour> neighbours = Neighbour::OtherPlayers(player);
  // Characters join the draw, so a cart can come by even if there are no other players.
  std::ranges::copy(Neighbour::Characters(player), std::back_inserter(neighbours));
  if (neighbours.empty()) return;
  const Neighbour& owner = PickRandom(neighbours, player.Dice);
  // The cart chosen below is a reference into this copy, so the copy has to live until the answer
  // is filled.
  const PlayerRecord record = owner.CopyRecord(content);
  if (record.Garage.Carts.empty()) return;
  const Proto_Cart& cart = PickRandom(record.Garage.Carts, player.Dice);

  // The range excludes its upper end; the + 1 makes the full 180 seconds possible.
  answer.RegenTime = static_cast<std::int32_t>(player.Session.Now + player.Dice.range(ShortestWait, LongestWait + 1));
  answer.UserID = owner.Id();
  answer.Name = owner.Profile().Name;
  answer.Level = owner.Profile().Level;
  answer.FriendShipExp = owner.FriendshipExp();
  answer.IsCanReceive = !owner.HasReceivedToday(Gift::FriendPoint);
  answer.IsFriend = owner.IsFriend();
  answer.GuildName = owner.GuildName();
  answer.CartId = cart.Master_CartId;
  answer.DriverId = cart.Master_DriverId;
  answer.DriverLevel = DriverLevelOf(record, cart);
}

}  // namespace

// Both lambdas hold their own shared pointer, which keeps the sample world alive for as long as
// the handlers exist.
void AddVisitHandlers(PlayerHandlers& handlers, std::shared_ptr<const SampleWorld> content) {
  handlers.On<FriendTownDecoDataRequest>([content](ActingPlayer& player, const auto& request, auto& answer) {
    Visit(player, Neighbour(player, request.UserID), *content, answer);
  });
  handlers.On<TownPiggyCaptureRequest>(CatchPiggy);
  handlers.On<TownSendGemRequest>(SendGem);
  handlers.On<QueryTownRecvGemListRequest>(ListReceivedGems);
  handlers.On<TownRecvGemRequest>(CollectGems);
  handlers.On<RandomFriendCreateRequest>(
      [content](ActingPlayer& player, const auto&, auto& answer) { SendNeighbourCart(player, *content, answer); });
}

}  // namespace talvora
