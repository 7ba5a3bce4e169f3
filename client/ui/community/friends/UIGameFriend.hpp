/*
 * Divides the game friends' page between the page itself, which owns the edit mode and the list,
 * and a component on each row, which adds the best-friend and remove buttons. Rows find their page
 * through the object tree, read its edit mode while being filled, and pass it the replies to their
 * requests.
 */
#pragma once

#include "client/actions/social/BestFriends.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/community/friends/PlayerList.hpp"
#include "client/ui/community/people/UIButtonRemoveFriend.hpp"

namespace talvora {

// Lists incoming best-friend requests, followed by the player's friends.
class UIGameFriend : public ScreenPart {
 public:
  bool IsEditMode() const { return isEditMode_; }
  void UpdateFriendList();
  // Takes the reply from a row, so the page can rebuild the list when the request is done, even if
  // that row shows somebody else by then.
  void ShowResult(const Actions::BestFriendReply& reply);

 private:
  void OnShown() override;
  void SetEditMode(bool isEditMode);
  void OnClickEdit() { SetEditMode(true); }
  void OnClickEditCancel() { SetEditMode(false); }

  Ref<PlayerList> List;
  Ref<Object> TextNoFriend, LeftCount, ButtonEdit, ButtonEditCancel;
  Ref<Text> TextCount, TextRemoveCount, TextLeftGem, TextLeftPiggy, TextLeftFriendPoint;
  bool isEditMode_ = false;

  DESCRIBE(FIELDS(List, TextNoFriend, LeftCount, ButtonEdit, ButtonEditCancel, TextCount, TextRemoveCount, TextLeftGem,
                  TextLeftPiggy, TextLeftFriendPoint),
           OPERATIONS(OnClickEdit, OnClickEditCancel))
};

// Extends a PlayerRow on this page. Init runs again whenever the row is given another player, so
// it must overwrite what the previous one left.
class UIGameFriendItemElement : public ScreenPart, public PlayerRow::IDetails {
 public:
  void Init(const FriendState::Friend& player, PlayerRow& row) override;

 private:
  // The row must be placed below a UIGameFriend in the object tree.
  UIGameFriend& Page() const { return *object().getInParents<UIGameFriend>(); }
  void UpdateButtonEachOther(const FriendState::Friend& player);
  // The four click handlers differ only in the action they pass as `step`, which is called with
  // the row's current userId_.
  void SendRequest(Actions::BestFriendReply (*step)(std::int64_t));
  void OnClickRequest() { SendRequest(Actions::AskToBeBestFriends); }
  void OnClickCancel() { SendRequest(Actions::WithdrawBestFriendRequest); }
  void OnClickAccept() { SendRequest(Actions::AcceptBestFriend); }
  void OnClickDecline() { SendRequest(Actions::DeclineBestFriend); }

  Ref<Image> ImageBackground;
  Ref<Object> IconEachOther, ButtonRequestEachOther, ButtonCancelEachOther, ReceiveEachOther, ImageDim;
  Ref<UIButtonRemoveFriend> ButtonRemoveFriend;
  // Set by Init, because the click handlers receive no player.
  std::int64_t userId_ = 0;

  DESCRIBE(FIELDS(ImageBackground, IconEachOther, ButtonRequestEachOther, ButtonCancelEachOther, ReceiveEachOther,
                  ImageDim, ButtonRemoveFriend),
           OPERATIONS(OnClickRequest, OnClickCancel, OnClickAccept, OnClickDecline))
};

}  // namespace talvora
