/*
 * Requests the players who helped, sorts them by friendship and marks in each row what kind of
 * help was given. The page fetches and orders the players, while UIThanksFriendItemElement draws
 * the icons from the flags in each player's record.
 */
#include "client/ui/community/friends/UIThanksFriend.hpp"

#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/protocol/messages/community/FriendDiscovery.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/ui/framework/core/UIExtension.hpp"

namespace talvora {

void UIThanksFriend::OnShown() {
  // Nothing here waits for this request, and the list below doesn't depend on its result.
  GameDataManager::Instance().RequestTownRecvGemList(false);
  Ask(QueryThanksFriendListRequest(), {.ShowWaiting = true})
      .then(*this, [this](const Outcome<QueryThanksFriendListResponse>& answer) {
        // A failed request leaves the rows and TextNoFriend as they were.
        if (!answer) return;
        PlayerList::Players players = PlayerList::From(answer->Friends);
        PlayerList::SortByFriendship(players);
        TextNoFriend->setActive(players.empty());
        List->Show(std::move(players));
        List->LoadPictures();
      });
}

void UIThanksFriendItemElement::Init(const FriendState::Friend& player, PlayerRow& row) {
  using Friend = FriendState::Friend;
  ShowPlayerIcon(*row.IconPlayer, player.PlayerIcon);
  // Characters never get the best-friend icon, whatever their status says.
  IconEachOther->setActive(player.EachOther == Friend::EachOtherStatus::EachOtherFriend &&
                           !DungeonRows().IsNpcFriend(player.UserId));
  // The three flags are independent, so a player who sent a gem and a piggy has two icons switched
  // on.
  UIExtension::ToggleUI(*Gem, player.HasFlagAction(Friend::ActionType::SendGem));
  UIExtension::ToggleUI(*FriendPoint, player.HasFlagAction(Friend::ActionType::FP));
  UIExtension::ToggleUI(*Piggy, player.HasFlagAction(Friend::ActionType::Piggy));
}

}  // namespace talvora
