/*
 * Fills one list from two sources: suggestions requested at each showing, and the results of a
 * search by name. A later answer replaces the rows of an earlier one. Both ways end with
 * LoadPictures, after the new rows have been set.
 */
#include "client/ui/community/friends/UIRecommendFriend.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/protocol/messages/community/FriendDiscovery.hpp"
#include "client/state/Ask.hpp"
#include "client/ui/framework/popups/Popups.hpp"

namespace talvora {

void UIRecommendFriend::OnShown() {
  Listen(InputFind->submitted, &UIRecommendFriend::OnFind);
  InputFind->setText("");
  Listen(List->OnAdded, [this](std::int64_t userId) { List->Remove(userId); });
  Ask(QueryRecommendFriendListRequest(), {.ShowWaiting = true})
      .then(*this, [this](const Outcome<QueryRecommendFriendListResponse>& answer) {
        if (answer) ShowRecommended(PlayerList::From(answer->Friends));
      });
}

// Puts non-player characters before the players. They are taken out first so that sorting by last
// login doesn't mix them in.
void UIRecommendFriend::ShowRecommended(PlayerList::Players players) {
  const PlayerList::Players characters = PlayerList::ExtractNpcFriends(players);
  PlayerList::SortByLastLogin(players);
  players.insert(players.begin(), characters.begin(), characters.end());
  TextNoFriend->setActive(players.empty());
  List->Show(std::move(players));
  List->LoadPictures();
}

// An empty name sends nothing. If the request fails, the typed name and the current rows stay, so
// the player can try again. Results keep the server's order, and a search without matches empties
// the list and shows a popup.
void UIRecommendFriend::OnFind(const std::string& friendName) {
  if (friendName.empty()) return;
  QueryFriendKeywordSearchRequest request;
  request.Keyword = friendName;
  Ask(request, {.ShowWaiting = true}).then(*this, [this](const Outcome<QueryFriendKeywordSearchResponse>& answer) {
    if (!answer) return;
    if (answer->Friends.empty())
      Popups::ShowCommonPopup(Popups::ButtonType::Confirm, TextOf("SOCIAL_FRIEND_SEARCH_MESSAGE_NONE"));
    else
      TextNoFriend->setActive(false);  // or it would cover the rows
    InputFind->setText("");
    List->Show(PlayerList::From(answer->Friends));
    List->LoadPictures();
  });
}

}  // namespace talvora
