/*
 * Shows whose village is being visited and fetches that owner's friends. OnShown stores the
 * owner's id in hostId_, which FetchFriends then sends, so the id must be set before the routine
 * starts.
 */
#include "client/ui/community/friends/UIFriendFriend.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/state/Ask.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void UIFriendFriend::OnShown() {
  const auto& host = Friends().FriendTownDecoData();
  TextTitle->setText(formatText(TextOf("UITITLE_FRIEND_OF_FRIEND"), UIExtension::EscapeTags(host.GetName())));
  // Stores the new owner and compares with the previous one. Rows of another owner are cleared at
  // once, while those of the same owner stay visible until the new answer arrives, or if the
  // request fails.
  if (std::exchange(hostId_, host.UserId) != host.UserId) {
    List->Show({});
    TextNoFriend->setActive(false);
  }
  start(*this, FetchFriends());
}

Routine UIFriendFriend::FetchFriends() {
  QueryFriendListRequest request;
  request.UserID = hostId_;
  const auto reply = Ask(request, {.ShowWaiting = true});
  const auto answer = co_await reply;
  if (!answer) co_return;
  PlayerList::Players players = PlayerList::From(answer->Friends);
  // The returned characters are dropped on purpose, so only real players are listed and counted as
  // friends here.
  PlayerList::ExtractNpcFriends(players);
  PlayerList::SortByLastLogin(players);
  TextNoFriend->setActive(players.empty());
  List->Show(std::move(players));
}

}  // namespace talvora
