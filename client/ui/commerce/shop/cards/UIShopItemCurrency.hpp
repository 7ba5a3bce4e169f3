#pragma once

#include <optional>

#include "client/masterdata/tables/MarketTables.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows the price of a shop item, or that it is free or sold out.
class UIShopItemCurrency : public Component {
 public:
  void Init(std::int32_t shopItemId);
  void SetMessage(std::string_view message) { Show(*TextMessage, message); }
  void SetTime(std::string_view message) { Show(*TextCurrency, message); }

 private:
  void SetCurrency(const MarketTables::ShopItem& item);
  void Show(Text& only, std::string_view text);

  Ref<Object> ObjectCurrency;  // contains the picture and TextCount
  Ref<Image> ImageCurrency;
  Ref<Text> TextCurrency, TextCount, TextMessage;
  std::optional<Colour> defaultTextCountColor_;

  DESCRIBE(FIELDS(ObjectCurrency, ImageCurrency, TextCurrency, TextCount, TextMessage))
};

}  // namespace talvora
