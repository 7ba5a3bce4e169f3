/*
 * Pairs a page that fetches a list of players with a component that adds icons to its rows. The
 * component receives each player through PlayerRow::IDetails and needs no access to the page.
 */
#pragma once

#include "client/state/social/FriendState.hpp"
#include "client/ui/community/friends/PlayerList.hpp"

namespace talvora {

// Lists the players who have recently helped this player.
class UIThanksFriend : public ScreenPart {
 private:
  void OnShown() override;

  Ref<PlayerList> List;
  Ref<Object> TextNoFriend;

  DESCRIBE(FIELDS(List, TextNoFriend))
};

class UIThanksFriendItemElement : public Component, public PlayerRow::IDetails {
 public:
  void Init(const FriendState::Friend& player, PlayerRow& row) override;

 private:
  Ref<Object> IconEachOther, Gem, FriendPoint, Piggy;

  DESCRIBE(FIELDS(IconEachOther, Gem, FriendPoint, Piggy))
};

}  // namespace talvora
