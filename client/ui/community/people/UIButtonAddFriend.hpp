#pragma once

#include <string>

#include "client/ui/community/people/PersonButton.hpp"

namespace talvora {

// The screen UIFriend.
class IFriendScreen {
 public:
  virtual ~IFriendScreen() = default;
  virtual Object& GameFriendTab() = 0;  // where a new friend flies to
};

// Template: UI/Parts/People/ButtonAddFriend.
class UIButtonAddFriend : public PersonButton {
 public:
  std::string FriendName;
  Action<> OnComplete;  // he is a friend now; the row may show another by then

  void OnClickAdd();

 private:
  void OnClick() override { OnClickAdd(); }

  DESCRIBE()
};

}  // namespace talvora
