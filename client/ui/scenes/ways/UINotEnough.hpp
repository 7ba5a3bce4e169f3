#pragma once

#include <cstdint>
#include <utility>
#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Lists missing items and asks whether to buy them for gems. Shows at most four items.
class UINotEnough : public Screen<UINotEnough, Layer::Popup> {
 public:
  std::vector<Ref<Object>> Items;
  std::vector<Ref<Image>> ImageItem;
  std::vector<Ref<Text>> TextAmount;
  Ref<Text> TextPrice;

  // `items` contains the item ids and missing counts. Calls `onConfirmBuy` with the price if the player buys.
  void Init(const std::vector<std::pair<std::int32_t, std::int32_t>>& items, Action<std::int32_t> onConfirmBuy);
  void OnClickBuy();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

 private:
  std::int64_t price_ = 0;
  Action<std::int32_t> onConfirmBuy_;

  DESCRIBE(FIELDS(Items, ImageItem, TextAmount, TextPrice), OPERATIONS(OnClickBuy, OnClickClose, OnClickDim))
};

}  // namespace talvora
