#pragma once

#include "client/ui/community/people/PersonButton.hpp"

namespace talvora {

// The daily exchange of friend points. Template: UI/Parts/People/ButtonFriendPoint.
class UIButtonGetFriendPoint : public PersonButton {
 public:
  void OnClickGetFriendPoint();

 private:
  void OnClick() override { OnClickGetFriendPoint(); }
  void Refresh() override;

  Ref<Object> Dim;

  DESCRIBE(FIELDS(Dim))
};

}  // namespace talvora
