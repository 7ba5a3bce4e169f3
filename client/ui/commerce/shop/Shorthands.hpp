// Helper functions for the shop's screens.
#pragma once

#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {
inline namespace Shopping {

using ShopItem = MarketTables::ShopItem;

// Sets the text, or hides the line if `text` is empty.
inline void ShowLine(Text& line, std::string_view text) {
  line.object().setActive(!text.empty());
  line.setText(text);
}
inline void ShowItemPicture(Image& image, std::int32_t itemId) {
  if (const auto item = ItemRows().GetItem(itemId)) SetSprite(image, item->GetResourceName());
}

}  // namespace Shopping
}  // namespace talvora
