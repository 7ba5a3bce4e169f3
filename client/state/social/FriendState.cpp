/*
 * Turns server answers into the client's picture of friends, requests, gift gems, a friend's cart
 * and the village being visited. Server records become shared Friend objects in two lists, one for
 * friends and one for open requests, and later changes edit these lists by user id. Signals tell
 * listeners about changes, but some updates raise none, so callers must know which. A village
 * visit is split: its owner and carts are kept here, its buildings in BuildingState, and
 * SetFriendTownDeco and ClearFriendTownDeco change both together.
 */
#include "client/state/social/FriendState.hpp"

#include <algorithm>

#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/community/FriendCarts.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora {
namespace {

using Friend = FriendState::Friend;

// Copies the fields that all player records have in common.
template <class Record>
void CopyPlayerFields(Friend& to, const Record& from) {
  to.UserId = from.UserID;
  to.Name = from.Name;
  to.LastLogin = from.LastLogin;
  to.Level = from.Level;
  to.PlayerIcon = from.PlayerIcon;
}

template <class Record>
void CopyFriendFields(Friend& to, const Record& from) {
  CopyPlayerFields(to, from);
  to.FriendShipExp = from.FriendShipExp;
  to.IsCanSendGem = from.IsCanSendGem;
  // The number is converted without a range check, so a status that the enum doesn't name is
  // stored as it is.
  to.EachOther = Friend::EachOtherStatus{from.EachOtherStatus};
  // The server's flag is turned into today's date, so it expires by itself when the local day
  // changes. If points can still be given, receivedOn_ stays empty.
  if (!from.IsCanReceiveFP) to.OnReceiveFriendPoint();
}

auto Find(const FriendState::FriendList& friends, std::int64_t userId) {
  return std::ranges::find(friends, userId, [](const auto& each) { return each->UserId; });
}

}  // namespace

Friend::Friend(const Proto_Friend& record) { CopyFriendFields(*this, record); }
// This record fills only the common fields. The others keep their defaults, so such a friend
// counts as NotEachOther and can receive points.
Friend::Friend(const Proto_FriendBase& record) { CopyPlayerFields(*this, record); }
Friend::Friend(const Proto_ThanksFriend& record) {
  CopyFriendFields(*this, record);
  Action = ActionType{record.Action};
}

std::string Friend::GetName() const { return ExpandMethods::GetFriendName(UserId, Name); }

// True only if all the requested flags are set. With Action 5 (SendGem and FP), asking for FP (4)
// is true, but asking for 6 (Piggy and FP) is false, since 5 & 6 is 4. Asking for None is always
// true.
bool Friend::HasFlagAction(ActionType actionType) const {
  const auto flags = static_cast<std::int32_t>(actionType);
  return (static_cast<std::int32_t>(Action) & flags) == flags;
}

// An empty date differs from any day, so a friend who hasn't received points passes.
bool Friend::IsCanReceive() const { return receivedOn_ != Timer::GetLocalToday(); }
void Friend::OnReceiveFriendPoint() { receivedOn_ = Timer::GetLocalToday(); }

void FriendState::FriendCart::Init(const RandomFriendCreateResponse& answer) {
  CartCreateTime = answer.RegenTime;
  UserId = answer.UserID;
  // Reads the UserId member, so it must be assigned first.
  UserName = ExpandMethods::GetFriendName(UserId, answer.Name);
  UserLevel = answer.Level;
  CartId = answer.CartId;
  UserPortraitUrl = answer.PortraitURL;
  // The server says whether points can still be given; the field stores the opposite.
  IsFriendPointReceived = !answer.IsCanReceive;
  IsFriend = answer.IsFriend;
  UserGuildName = answer.GuildName;
  DriverUnitId = answer.DriverId;
  DriverUnitLevel = answer.DriverLevel;
}

std::string FriendState::FriendsReceiveGem::FlowerPot::GetName() const {
  return ExpandMethods::GetFriendName(UserId, Nickname);
}

// Doesn't raise OnChange, so a display that is open must be refreshed in another way.
void FriendState::FriendsReceiveGem::Init() {
  Friends.clear();
  TodaySendCount = TodayRecvCount = 0;
}

void FriendState::FriendsReceiveGem::SetData(const QueryTownRecvGemListResponse& answer) {
  TodaySendCount = std::max(answer.TodaySendCount, 0);
  // Stores the new count and keeps the old one for the comparison below.
  const std::int32_t receivedBefore = std::exchange(TodayRecvCount, std::max(answer.TodayRecvCount, 0));
  std::vector<FlowerPot> friends;
  for (const Proto_Flowerpot& user : answer.Users) friends.push_back({user.UserID, user.Nickname, user.Level});
  // An unchanged answer raises no signal, which spares listeners a needless update. An empty list
  // always raises it. A change in TodaySendCount alone doesn't, although the new count is stored.
  if (!friends.empty() && friends == Friends && TodayRecvCount == receivedBefore) return;
  Friends = std::move(friends);
  OnChange();
}

std::int32_t FriendState::FriendsReceiveGem::GetReceiveCount() const {
  // 5 entries with 2 collected leave 3. The lower bound of 0 covers a count that exceeds the list.
  return std::max(static_cast<std::int32_t>(Friends.size()) - TodayRecvCount, 0);
}

std::int32_t FriendState::FriendsReceiveGem::GetSendCount() const {
  const auto row = PlayerRows().GetSocialActionData(PlayerTables::SocialAction::ActionType::Gem);
  // A daily limit of 10 with 4 sent leaves 6. Without a row, nothing can be sent.
  return row ? std::max(row->GiveLimitDaily - TodaySendCount, 0) : 0;
}

// Raises the count to the size of the list, so GetReceiveCount returns 0 while the entries stay
// available for display.
void FriendState::FriendsReceiveGem::Receive() {
  TodayRecvCount = static_cast<std::int32_t>(Friends.size());
  OnChange();
}

void FriendState::FriendTownDeco::SetData(const FriendTownDecoDataResponse& answer) {
  UserId = answer.UserID;
  Nickname = answer.Nickname;
  Level = std::max(answer.Level, 1);  // 0 would mean the player's own village
  IsReceive = answer.IsReceive;
  TodayRecvCount = answer.TodayRecvCount;
  StandCount = answer.StandCount;
  PlayerIcon = answer.PlayerIcon;
  BottleExp = answer.BottleExp;
  IsPiggyCapture = answer.IsPiggyCapture;
  IsEachOtherFriend = answer.IsEachOtherFriend;
  // The same object is filled again for each visit, so without this the carts of the previous
  // answer would remain.
  Carts.clear();
  for (const Proto_FriendCart& cart : answer.Carts)
    Carts.push_back({cart.BuildingUID, cart.CartID, cart.DirverID, cart.DriverLevel});
  Bushes = answer.Bushes;
}

std::string FriendState::FriendTownDeco::GetName() const { return ExpandMethods::GetFriendName(UserId, Nickname); }

// Updates the local copy after a gem was left, without waiting for a new answer. IsReceive must be
// cleared too, or the village would still seem to accept a gem.
void FriendState::FriendTownDeco::IncreaseReceiveCount() {
  ++TodayRecvCount;
  IsReceive = false;
}

// Raises no signals and leaves the visited buildings alone, unlike ClearFriendTownDeco. An empty
// town_ has level 0, so IsMyVillage is true afterwards.
void FriendState::ResetFriends() {
  friends_.clear();
  waitFriends_.clear();
  TodayGemCount = TodayPiggyCount = TodayFPCount = TodayDelFriendCount = 0;
  friendCart_ = {};
  receivedGems_.Init();
  town_ = {};
}

// Replaces both lists with new objects. A FriendPtr obtained earlier stays valid but keeps the old
// data, so look friends up again after this call. OnFriendCount comes last, when the order and the
// daily counts are already up to date.
void FriendState::SetFriendList(const QueryFriendListResponse& answer) {
  waitFriends_.clear();
  for (const Proto_Friend& record : answer.WaitFriends) AddWaitFriend(record);
  OnProfilesNeeded(waitFriends_);

  friends_.clear();
  for (const Proto_Friend& record : answer.Friends) friends_.push_back(std::make_shared<Friend>(record));
  OnProfilesNeeded(friends_);
  SortFriends();

  TodayGemCount = answer.TodayGemCount;
  TodayPiggyCount = answer.TodayPiggyCount;
  TodayFPCount = answer.TodayFPCount;
  TodayDelFriendCount = answer.TodayDelFriendCount;
  OnFriendCount(static_cast<std::int32_t>(friends_.size()));
}

void FriendState::SortFriends() {
  // LastLogin values of 100, 300 and 200 become 300, 200, 100. Friends with equal times keep their
  // order.
  std::ranges::stable_sort(friends_, std::greater{}, [](const auto& each) { return each->LastLogin; });
}

void FriendState::AddFriend(const Proto_Friend& record) {
  // Keeps each player in the list once; otherwise GetFriend could find the outdated record. A
  // matching request stays in waitFriends_ until RemoveWaitFriend is called.
  std::erase_if(friends_, [&](const auto& each) { return each->UserId == record.UserID; });
  friends_.push_back(std::make_shared<Friend>(record));
  SortFriends();
  OnChangeFriends();
}

void FriendState::RemoveFriend(std::int64_t userId) {
  // Raises the signal only if a friend was really removed, so an unknown id has no effect.
  if (std::erase_if(friends_, [&](const auto& each) { return each->UserId == userId; }) > 0) OnChangeFriends();
}

// Ignores empty records, which the server sends for empty slots.
void FriendState::AddWaitFriend(const Proto_Friend& record) {
  if (record.UserID == 0) return;
  waitFriends_.push_back(std::make_shared<Friend>(record));
  // The record's constructor doesn't set this flag, so entries must go through this method to be
  // recognized as requests.
  waitFriends_.back()->IsWaitFriend = true;
}

void FriendState::RemoveWaitFriend(std::int64_t userId) {
  std::erase_if(waitFriends_, [&](const auto& each) { return each->UserId == userId; });
}

FriendState::FriendPtr FriendState::GetFriend(std::int64_t userId) const {
  const auto found = Find(friends_, userId);
  return found == friends_.end() ? nullptr : *found;
}

bool FriendState::IsFriendEachOther(std::int64_t userId) const {
  const FriendPtr found = GetFriend(userId);
  // An open friend request has its own status and doesn't count as mutual.
  return found && found->EachOther == Friend::EachOtherStatus::EachOtherFriend;
}

// Keeps the current buildings if this village is already shown, because the scene listens to them.
void FriendState::SetFriendTownDeco(const FriendTownDecoDataResponse& answer) {
  // Must be worked out before SetData, which overwrites the UserId that is compared here.
  const bool isShown = Buildings().IsVisiting() && town_.UserId == answer.UserID;
  town_.SetData(answer);
  if (!isShown) Buildings().SetFriendBuildingData(answer.BuildingList);
}

void FriendState::ClearFriendTownDeco() {
  // Cleared first, so IsMyVillage is already true while the player's own buildings are restored.
  town_ = {};
  Buildings().RestoreMyVillageBuildingDatas();
}

// The pointer leads into town_.Carts, so don't keep it beyond the next SetFriendTownDeco or
// ClearFriendTownDeco.
const FriendState::FriendTownDeco::Cart* FriendState::GetFriendTownDecoCart(std::int32_t uniqueId) const {
  const auto cart = std::ranges::find(town_.Carts, uniqueId, &FriendTownDeco::Cart::BuildingUniqueId);
  return cart == town_.Carts.end() ? nullptr : &*cart;
}

}  // namespace talvora
