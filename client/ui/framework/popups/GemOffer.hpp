#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "client/ui/framework/popups/UICommonPopup.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// A popup that offers something for gems, such as the end of a wait. Its price follows while it is open.
class GemOffer {
 public:
  // None once there is nothing left to pay for: then it closes.
  using Price = std::function<std::optional<std::int32_t>()>;

  void Show(Component& owner, std::string_view question, Price price, Action<> onAccept);
  void Withdraw();

 private:
  Routine KeepPrice(Price price);

  Ref<UICommonPopup> popup_;  // until it has been answered: after that it may ask something else
  RoutineHandle keeping_;
};

}  // namespace talvora
