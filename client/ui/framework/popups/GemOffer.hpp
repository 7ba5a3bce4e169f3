#pragma once

#include <functional>
#include <optional>
#include <string>

#include "client/ui/framework/popups/UICommonPopup.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// A popup that offers to end a wait for gems. Its price falls while it is open, and it closes when the wait is over.
class GemOffer {
 public:
  using Price = std::function<std::optional<std::int32_t>()>;  // none once there is nothing left to pay for

  void Show(Component& owner, std::string question, Price price, Action<> onAccept);
  void Withdraw();

 private:
  bool IsOpen() const;
  Routine KeepPrice(Price price);

  Ref<UICommonPopup> popup_;
  std::string question_;
  RoutineHandle keeping_;
};

}  // namespace talvora
