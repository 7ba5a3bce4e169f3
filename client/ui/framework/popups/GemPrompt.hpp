#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "client/ui/framework/popups/UICommonPopup.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// A popup that asks for gems, for example to end a wait. Updates its price while it is open.
class GemPrompt {
 public:
  // Returns the current price in gems, or nullopt if there is nothing left to pay for. The popup then closes.
  using Price = std::function<std::optional<std::int32_t>()>;

  void Show(Component& owner, std::string_view question, Price price, Action<> onAccept);
  void Cancel();

 private:
  Routine UpdatePrice(Price price);

  Ref<UICommonPopup> popup_;  // null once answered, because the pool may reuse the object
  RoutineHandle keeping_;
};

}  // namespace talvora
