/*
 * Shows a list of players in rows and offers the sorting and splitting that its users need
 * beforehand. Show and Update both replace players_ and call Refresh, which has FillRow pass each
 * player to a PlayerRow. When a row's add button completes, the list reports the id through
 * OnAdded and refreshes.
 */
#include "client/ui/community/friends/PlayerList.hpp"

#include <algorithm>

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"

namespace talvora {

void PlayerRow::Init(const FriendState::Friend& player, Action<> onAdded) {
  const bool isSelf = player.UserId == Self().MemberId;
  Profile->SetUserId(player.UserId);
  TextLevel->setText(std::to_string(player.Level));
  TextName->setText(UIExtension::EscapeTags(player.GetName()));
  TextLastLogin->setText(ExpandMethods::GetLastLogin(static_cast<std::uint64_t>(player.LastLogin)));

  ButtonAdd->object().setActive(!isSelf && !Friends().IsFriend(player.UserId));
  ButtonAdd->SetUserId(player.UserId);
  ButtonAdd->FriendName = player.Name;
  ButtonAdd->OnComplete = std::move(onAdded);
  // Without OffersHost, the button is also hidden for the player whose id is in
  // FriendTownDecoData.
  ButtonHome->object().setActive(!isSelf && (OffersHost || player.UserId != Friends().FriendTownDecoData().UserId));
  ButtonHome->SetUserId(player.UserId);

  if (auto* details = object().get<IDetails>()) details->Init(player, *this);
}

void PlayerList::SortByLastLogin(Players& players) {
  std::ranges::stable_sort(players, std::greater{}, [](const auto& each) { return each->LastLogin; });
}

// The last login only decides between equal friendships: 50 points with an old login come before
// 40 with a recent one. Full ties keep their order.
void PlayerList::SortByFriendship(Players& players) {
  std::ranges::stable_sort(players, std::greater{},
                           [](const auto& each) { return std::pair(each->FriendShipExp, each->LastLogin); });
}

PlayerList::Players PlayerList::ExtractNpcFriends(Players& players) {
  const auto isCharacter = [](const auto& each) { return DungeonRows().IsNpcFriend(each->UserId); };
  Players characters;
  // Copy before erasing, since erasing drops the entries. Both lists keep their order.
  std::ranges::copy_if(players, std::back_inserter(characters), isCharacter);
  std::erase_if(players, isCharacter);
  return characters;
}

// Starts at the top, and stops the scrolling first so that it doesn't carry on in the new list.
// Update leaves the position alone.
void PlayerList::Show(Players players) {
  object().get<ScrollRect>()->stopMovement();
  Rows->rect().setAnchoredPosition(Vec2(0));
  players_.clear();
  Update(std::move(players));
}

void PlayerList::Update(Players players) {
  players_ = std::move(players);
  Refresh();
}

void PlayerList::Remove(std::int64_t userId) {
  Players others = players_;
  std::erase_if(others, [userId](const auto& each) { return each->UserId == userId; });
  Update(std::move(others));
}

void PlayerList::Refresh() {
  // While the list is hidden, only players_ changes.
  if (IsShown()) Rows->SetItems(players_.size(), {this, &PlayerList::FillRow});
}

void PlayerList::LoadPictures() const { Friends().OnProfilesNeeded(players_); }

void PlayerList::FillRow(int index, Object& view) {
  if (index >= std::ssize(players_)) return;  // the list became shorter while it was hidden
  const FriendState::Friend& player = *players_[static_cast<std::size_t>(index)];
  // Captures the id by value, because OnAdded may replace players_ and leave `player` dangling.
  // Refresh comes last to draw the new friend state.
  view.get<PlayerRow>()->Init(player, {this, [this, userId = player.UserId] {
                                         OnAdded(userId);
                                         Refresh();
                                       }});
}

}  // namespace talvora
