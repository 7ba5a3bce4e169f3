/*
 * Builds the friends page from the shared friend state and lets the player remove friends or
 * manage best-friend requests. UpdateFriendList rebuilds the whole list whenever that state
 * changes, and each row's UIGameFriendItemElement decides which buttons fit its player and the
 * page's edit mode. A click in a row sends a request through SendRequest and hands the reply back
 * to the page, which refreshes the list or first explains that the request was outdated.
 */
#include "client/ui/community/friends/UIGameFriend.hpp"

#include "client/events/EventActionTarget.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void UIGameFriend::OnShown() {
  Listen(Friends().OnChangeFriends, &UIGameFriend::UpdateFriendList);
  SetEditMode(false);
  LeftCount->get<UIToolTipController>()->Init(TextOf("SOCIAL_FRIEND_LEFT_TIP"), {.Space = 40}, 0);
  GameDataManager::Instance().RequestFriendList(true, true).then(*this, [this](const Outcome<>& listed) {
    if (!listed) return;
    // Showing an empty list scrolls to the top, which UpdateFriendList alone wouldn't do.
    List->Show({});
    UpdateFriendList();
  });
}

// Puts incoming requests first, then non-player characters, then friends sorted by friendship.
// This also runs on changes while the page is open, so it uses Update to keep the scroll position.
void UIGameFriend::UpdateFriendList() {
  TextLeftGem->setText(formatText("x{0}", Friends().TodayGemCount));
  TextLeftPiggy->setText(formatText("x{0}", Friends().TodayPiggyCount));
  TextLeftFriendPoint->setText(formatText("x{0}", Friends().TodayFPCount));
  TextRemoveCount->setText(formatText(TextOf("SOCIAL_FRIEND_REMOVE_COUNT"), Friends().TodayDelFriendCount));
  PlayerList::Players friends = Friends().All(), items = Friends().WaitFriends();
  const PlayerList::Players characters = PlayerList::ExtractNpcFriends(friends);
  PlayerList::SortByFriendship(friends);
  items.insert(items.end(), characters.begin(), characters.end());
  items.insert(items.end(), friends.begin(), friends.end());

  TextNoFriend->setActive(items.empty());
  // Counts the friends in the state rather than the rows, so incoming requests don't add to the
  // number.
  TextCount->setText(formatText("{0} {1} / {2}", TextOf("SOCIAL_FRIEND_COUNT"), std::ssize(Friends().All()),
                                Self().GetFriendMaxCount()));
  List->Update(std::move(items));
}

void UIGameFriend::SetEditMode(bool isEditMode) {
  isEditMode_ = isEditMode;
  ButtonEdit->setActive(!isEditMode);
  LeftCount->setActive(!isEditMode);
  ButtonEditCancel->setActive(isEditMode);
  TextRemoveCount->object().setActive(isEditMode);
  // The rows read IsEditMode when they are filled, so they must be filled again after the flag has
  // changed.
  List->Refresh();
}

// If the request was outdated, the state is brought up to date only once the popup has been
// answered, whatever the answer, and the list is rebuilt after that.
void UIGameFriend::ShowResult(const Actions::BestFriendReply& reply) {
  reply.then(*this, [this](const Outcome<std::optional<Actions::OutdatedRequest>>& outcome) {
    const std::optional<Actions::OutdatedRequest>& outdated = *outcome;
    if (!outdated) return UpdateFriendList();
    Popups::ShowAlertPopup(Popups::ButtonType::Confirm, TextOf(outdated->TextKey),
                           {this, [this, catchUp = outdated->CatchUp](Popups::ButtonResult) {
                              catchUp();
                              UpdateFriendList();
                            }});
  });
}

void UIGameFriendItemElement::Init(const FriendState::Friend& player, PlayerRow& row) {
  UIGameFriend& page = Page();
  userId_ = player.UserId;
  ShowPlayerIcon(*row.IconPlayer, player.PlayerIcon);
  row.ButtonAdd->object().setActive(false);
  if (player.IsWaitFriend) {
    row.TextName->setText(
        formatText(TextOf("SOCIAL_FRIEND_EACHOTHER_RECEIVE_REQUEST"), UIExtension::EscapeTags(player.GetName())));
  }
  UpdateButtonEachOther(player);

  // Somebody who is only waiting for an answer can't be removed. In edit mode, the remove button
  // replaces the home button.
  const bool canRemove = page.IsEditMode() && !player.IsWaitFriend;
  ButtonRemoveFriend->object().setActive(canRemove);
  ButtonRemoveFriend->SetUserId(player.UserId);
  ButtonRemoveFriend->FriendName = player.GetName();
  if (canRemove) row.ButtonHome->object().setActive(false);
  // The name is also cleared for other players, because a reused row may still carry it from a
  // character.
  if (auto* target = row.ButtonHome->object().get<EventActionTarget>())
    target->Name = DungeonRows().IsNpcFriend(player.UserId) ? "UIFriendGameFriendHomeButton" : "";
}

// Sets each object both on and off, because rows are reused. A friend with status FriendRequest
// shows only the cancel button, and in edit mode none of the request buttons. The mutual-friend
// icon stays visible in edit mode. A waiting player gets the coloured background and
// ReceiveEachOther, dimmed in edit mode.
void UIGameFriendItemElement::UpdateButtonEachOther(const FriendState::Friend& player) {
  using enum FriendState::Friend::EachOtherStatus;
  constexpr Colour Waiting{0.996f, 0.929f, 0.556f}, Plain{1, 1, 1};
  const bool isEditMode = Page().IsEditMode(), waits = player.IsWaitFriend;
  const bool canBeMutual = !waits && !DungeonRows().IsNpcFriend(player.UserId);
  ImageBackground->setColour(waits ? Waiting : Plain);
  ReceiveEachOther->setActive(waits);
  ImageDim->setActive(waits && isEditMode);
  IconEachOther->setActive(canBeMutual && player.EachOther == EachOtherFriend);
  ButtonRequestEachOther->setActive(canBeMutual && !isEditMode && player.EachOther == NotEachOther);
  ButtonCancelEachOther->setActive(canBeMutual && !isEditMode && player.EachOther == FriendRequest);
}

void UIGameFriendItemElement::SendRequest(Actions::BestFriendReply (*step)(std::int64_t)) {
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiButtonReaction);
  Page().ShowResult(step(userId_));
}

}  // namespace talvora
