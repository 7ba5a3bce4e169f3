/*
 * Finds out which of the player's Facebook friends play the game and offers an invitation reward
 * based on their number. Data passes through three lookups in a row: Facebook ids and names, then
 * member numbers for these ids, then the game's records for these members. FindFriends awaits them
 * one after another and joins the results by id. ShowFriends then fills the list, whose length is
 * the only record of how many friends play, so the reward methods read it from there.
 */
#include "client/ui/community/friends/UIFacebookFriend.hpp"

#include <map>

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/protocol/messages/community/FriendDiscovery.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/Ask.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "engine/json/Json.hpp"

namespace talvora {
namespace {

using MemberNos = std::map<std::string, std::int64_t>;  // by Facebook id

bool IsLinkedToFacebook() {
  return KIVOControlManager::Instance().GetKivoOAuthProviderType() == KIVOOAuthProviderType::Facebook;
}

FacebookSession* SignedInFacebook() {
  FacebookSession* facebook = KIVOControlManager::Instance().Facebook();
  return facebook && facebook->IsInitialized() && facebook->IsLoggedIn() ? facebook : nullptr;
}

// Returns an empty list if the query fails.
Future<PlayerList::Players> QueryFriends(FacebookSession& facebook) {
  const Future<std::pair<std::string, std::string>> answer;
  facebook.QueryFriends(answer.resolver());
  return answer.map([](const auto& errorAndResult) {
    return UIFacebookFriend::ReadFriends(errorAndResult.first.empty() ? errorAndResult.second : "");
  });
}

// Skips the platform call when there is nobody to look up. A failed lookup gives an empty map, so
// to FindFriends it looks the same as friends without member numbers.
Future<MemberNos> QueryMemberNos(const PlayerList::Players& friends) {
  if (friends.empty()) return Future<MemberNos>::of({});
  std::vector<std::string> idpNos;
  for (const auto& one : friends) idpNos.push_back(one->IdpNo);
  const Future<std::pair<bool, MemberNos>> answer;
  KIVOControlManager::Instance().QueryFacebookFriendsKIVOMemberNos(idpNos, answer.resolver());
  return answer.map([](const auto& found) { return found.first ? found.second : MemberNos(); });
}

}  // namespace

// Invalid JSON becomes null here and fails the object check. An entry without a text id is
// skipped, because the id is the key for the later lookups, while an entry without a name is kept.
PlayerList::Players UIFacebookFriend::ReadFriends(std::string_view rawResult) {
  PlayerList::Players friends;
  auto root = parseJson(rawResult).value_or(nullptr);
  if (!root.is_object() || !root["data"].is_array()) return friends;
  for (auto& entry : root["data"]) {
    if (!entry.is_object() || !entry["id"].is_string()) continue;
    FriendState::Friend& one = *friends.emplace_back(std::make_shared<FriendState::Friend>());
    one.IdpNo = entry["id"].get<std::string>();
    if (entry["name"].is_string()) one.IdpName = entry["name"].get<std::string>();
  }
  return friends;
}

// Empties the list first, so that rows from an earlier showing don't remain if the search can't
// start or fails.
void UIFacebookFriend::OnShown() {
  RequestFacebookLogin->setActive(!IsLinkedToFacebook());
  ButtonInvite->setActive(IsLinkedToFacebook());
  ShowFriends({});
  if (IsLinkedToFacebook() && SignedInFacebook()) start(*this, FindFriends());
}

// Start this only while SignedInFacebook() returns a session, because the result is dereferenced.
// The wait sign is a local of the routine and so lasts until the routine ends, whichever exit it
// takes.
Routine UIFacebookFriend::FindFriends() {
  const auto waitSign = UIManager::Instance().ShowWaitSign();
  TextNoFriend->setActive(false);
  const auto friendsQuery = QueryFriends(*SignedInFacebook());
  const PlayerList::Players known = co_await friendsQuery;
  const auto membersQuery = QueryMemberNos(known);
  const MemberNos memberNos = co_await membersQuery;

  QueryIDPRecommendFriendListRequest request;
  std::map<std::int64_t, FriendState::FriendPtr> byUserId;
  for (const auto& one : known) {
    const auto member = memberNos.find(one->IdpNo);
    // Leaves out friends without a member number, or with number 0. If two Facebook ids map to
    // member 7, only the first is kept and 7 is requested once.
    if (member != memberNos.end() && member->second != 0 && byUserId.emplace(member->second, one).second)
      request.UserIDs.push_back(member->second);
  }
  if (byUserId.empty()) co_return ShowFriends({});

  const AskOptions quietly{.ShowAlert = false};
  const auto reply = Ask(request, quietly);
  const auto answer = co_await reply;
  // After a failure the list stays empty and TextNoFriend stays hidden, so a failed request
  // doesn't look like having no friends.
  if (!answer) co_return;
  PlayerList::Players playing;
  for (const auto& player : PlayerList::From(answer->Friends)) {
    // Taking the entry out of the map drops players who weren't asked for, and also a player who
    // is returned twice. The Facebook id and name are then copied from the entry to the new
    // record.
    const auto asked = byUserId.extract(player->UserId);
    if (!asked) continue;
    player->IdpNo = asked.mapped()->IdpNo;
    player->IdpName = asked.mapped()->IdpName;
    playing.push_back(player);
  }
  ShowFriends(std::move(playing));
}

// Without a Facebook link, the login request is shown instead of TextNoFriend. The list must be
// filled before UpdateRewardButton, which counts its items.
void UIFacebookFriend::ShowFriends(PlayerList::Players friends) {
  TextNoFriend->setActive(friends.empty() && IsLinkedToFacebook());
  List->Show(std::move(friends));
  List->LoadPictures();
  UpdateRewardButton();
}

// With 3 friends in the list and a reward for 5, the text reads "3 / 5". A reward count of 0 hides
// the button.
void UIFacebookFriend::UpdateRewardButton() {
  const std::int64_t playing = std::ssize(List->Items());
  const Actions::InviteReward reward = Actions::FindPendingInviteReward(playing);
  TextRewardFriendCount->setText(formatText("{0} / {1}", playing, reward.FriendCount));
  TextReward->setText(ExpandMethods::ToMoneyString(reward.Count));
  ButtonReward->setActive(reward.Count > 0);
}

// Looks the reward up again from the current list. The button is updated after a failure too, but
// the popup appears only on success.
void UIFacebookFriend::OnClickReward() {
  Actions::ClaimInviteReward(Actions::FindPendingInviteReward(std::ssize(List->Items())))
      .then(*this, [this](const Outcome<Rewards>& rewards) {
        if (rewards) Popups::ShowCommonRewardPopup(*rewards);
        UpdateRewardButton();
      });
}

void UIFacebookFriend::OnClickInvite() {
  if (FacebookSession* facebook = SignedInFacebook())
    facebook->InviteFriends({TextOf("SOCIAL_FRIEND_FACEBOOK_MESSAGE_INVITE"), {"app_non_users"}});
}

}  // namespace talvora
