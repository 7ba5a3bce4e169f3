#pragma once

#include <string>

#include "client/ui/community/people/PersonButton.hpp"

namespace talvora {

// What UIButtonAddFriend needs to know about the friends window. Implemented by UIFriend.
class IFriendScreen {
 public:
  virtual ~IFriendScreen() = default;
  virtual Object& GameFriendTab() = 0;  // new friends fly to this tab
};

// Adds a player as a friend. The template is UI/Parts/People/ButtonAddFriend.
class UIButtonAddFriend : public PersonButton {
 public:
  std::string FriendName;
  Action<> OnComplete;  // called after success, when the row may already show another player

  void OnClickAdd();

 private:
  void OnClick() override { OnClickAdd(); }

  DESCRIBE()
};

}  // namespace talvora
