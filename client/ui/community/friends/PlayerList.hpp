#pragma once

#include <cstdint>

#include "client/state/social/FriendState.hpp"
#include "client/ui/community/people/UIButtonAddFriend.hpp"
#include "client/ui/community/people/UIButtonHome.hpp"
#include "client/ui/community/people/UIProfileImage.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A player in a list. The template is the row of UI/Parts/People/PlayerList.
class PlayerRow : public Component, public ReusedRow {
 public:
  // A component beside it, for what only one list shows. It is filled afterwards.
  class IDetails {
   public:
    virtual ~IDetails() = default;
    virtual void Init(const FriendState::Friend& player, PlayerRow& row) = 0;
  };

  Ref<UIProfileImage> Profile;
  Ref<Text> TextLevel, TextName, TextLastLogin;
  Ref<UIButtonAddFriend> ButtonAdd;
  Ref<UIButtonHome> ButtonHome;
  Ref<Image> IconPlayer;
  bool OffersHost = false;  // a visit also to the one whose village the player is in

  void Init(const FriendState::Friend& player, Action<> onAdded);
  std::int64_t shownItemId() const override { return Profile->UserId(); }

  DESCRIBE(FIELDS(Profile, TextLevel, TextName, TextLastLogin, ButtonAdd, ButtonHome, IconPlayer, OffersHost))
};

// Players in the order in which a page gives them. Template: UI/Parts/People/PlayerList.
class PlayerList : public ScreenPart {
 public:
  using Players = FriendState::FriendList;

  Signal<std::int64_t> OnAdded;  // by the button of his row

  template <class Record>
  static Players From(const std::vector<Record>& records) {
    Players players;
    for (const Record& record : records) players.push_back(std::make_shared<FriendState::Friend>(record));
    return players;
  }
  // The latest first; the closest first, and then the latest.
  static void SortByLastLogin(Players& players);
  static void SortByFriendship(Players& players);
  // Takes the game's own characters out, in their order.
  static Players TakeCharacters(Players& players);

  const Players& Items() const { return players_; }
  void Show(Players players);    // from the top
  void Update(Players players);  // keeps its place
  void Remove(std::int64_t userId);
  void Refresh();
  void LoadPictures() const;

 private:
  void OnShown() override { Refresh(); }
  void FillRow(int index, Object& view);

  Ref<InfiniteScroll> Rows;
  Players players_;

  DESCRIBE(FIELDS(Rows))
};

}  // namespace talvora
