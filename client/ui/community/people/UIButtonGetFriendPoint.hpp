#pragma once

#include <string>

#include "client/state/Reply.hpp"
#include "client/ui/community/people/PersonButton.hpp"

namespace talvora {

// Exchanges the daily friend points with a friend. The template is UI/Parts/People/ButtonFriendPoint.
class UIButtonGetFriendPoint : public PersonButton {
 public:
  void OnClickGetFriendPoint();
  // Shows the result of an exchange with the friend called `name`.
  static void ShowExchangeResult(const Outcome<std::int32_t>& points, const std::string& name);

 private:
  void OnClick() override { OnClickGetFriendPoint(); }
  void Refresh() override;

  Ref<Object> Dim;

  DESCRIBE(FIELDS(Dim))
};

}  // namespace talvora
