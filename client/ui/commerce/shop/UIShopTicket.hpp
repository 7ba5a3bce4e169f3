#pragma once

#include <map>

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows the tickets that the player owns, with their counts.
class UIShopTicket : public Component {
 public:
  void UpdateTickets();

 private:
  Object* CreateItem(std::int32_t ticketItemId);

  Ref<Object> ObjectItem;  // hidden; cloned for each ticket
  std::map<std::int32_t, Ref<Object>> ticketItems_;

  DESCRIBE(FIELDS(ObjectItem))
};

}  // namespace talvora
