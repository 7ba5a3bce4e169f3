#pragma once

#include <map>

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The tickets that the player holds, each with its count.
class UIShopTicket : public Component {
 public:
  void UpdateTickets();

 private:
  Object* CreateItem(std::int32_t ticketItemId);

  Ref<Object> ObjectItem;  // hidden; with the children "Image" and "Text"
  std::map<std::int32_t, Ref<Object>> ticketItems_;

  DESCRIBE(FIELDS(ObjectItem))
};

}  // namespace talvora
