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

// A row in a list of players. Its template is part of UI/Parts/People/PlayerList.
class PlayerRow : public Component, public ReusedRow {
 public:
  // For lists whose rows show more than PlayerRow does, such as buttons for best friends. Implement it in a component
  // on the row's object.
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
  bool OffersHost = false;  // if true, ButtonHome is also shown for the owner of the visited village

  void Init(const FriendState::Friend& player, Action<> onAdded);
  std::int64_t contentKey() const override { return Profile->UserId(); }

  DESCRIBE(FIELDS(Profile, TextLevel, TextName, TextLastLogin, ButtonAdd, ButtonHome, IconPlayer, OffersHost))
};

// Shows players in the order in which they are passed. The template is UI/Parts/People/PlayerList.
class PlayerList : public ScreenPart {
 public:
  using Players = FriendState::FriendList;

  Signal<std::int64_t> OnAdded;  // raised when the player adds somebody as a friend with a row's button

  template <class Record>
  static Players From(const std::vector<Record>& records) {
    Players players;
    for (const Record& record : records) players.push_back(std::make_shared<FriendState::Friend>(record));
    return players;
  }
  // Sorts by last login, latest first. SortByFriendship sorts by friendship experience, and then by last login.
  static void SortByLastLogin(Players& players);
  static void SortByFriendship(Players& players);
  // Removes non-player characters from `players` and returns them.
  static Players ExtractNpcFriends(Players& players);

  const Players& Items() const { return players_; }
  void Show(Players players);    // scrolls to the top
  void Update(Players players);  // doesn't scroll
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
