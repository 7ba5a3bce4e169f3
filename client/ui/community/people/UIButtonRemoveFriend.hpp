#pragma once

#include <string>

#include "client/ui/community/people/PersonButton.hpp"

namespace talvora {

// Removes a friend. The template is UI/Parts/People/ButtonRemoveFriend.
class UIButtonRemoveFriend : public PersonButton {
 public:
  std::string FriendName;

  void OnClickDelete();

 private:
  void OnClick() override { OnClickDelete(); }

  DESCRIBE()
};

}  // namespace talvora
