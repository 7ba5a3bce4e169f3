/*
 * Adds up the gem price of missing items and passes it to the caller's callback if the player can
 * pay. Init must come first, as it sets both price and callback. Buying and closing both clear the
 * callback, so each Init leads to one purchase at most.
 */
#include "client/ui/scenes/ways/UINotEnough.hpp"

#include <limits>

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {

void UINotEnough::Init(const std::vector<std::pair<std::int32_t, std::int32_t>>& items,
                       Action<std::int32_t> onConfirmBuy) {
  onConfirmBuy_ = std::move(onConfirmBuy);
  price_ = 0;
  for (const Ref<Object>& slot : Items) slot->setActive(false);
  std::size_t slot = 0;
  for (const auto& [id, missing] : items) {
    const auto item = ItemRows().GetItem(id);
    if (!item) continue;
    // Multiplies in 64 bits: 50,000 gems times 50,000 pieces is 2,500,000,000, too much for 32
    // bits.
    price_ += std::int64_t{item->GetGem()} * missing;
    if (slot >= Items.size()) continue;  // not shown, but still bought
    // The qualifier is needed because the member Items hides the function. Owning 3 with 2 missing
    // shows 3/5.
    const std::int64_t owned = talvora::Items().GetItemCount(id);
    Items[slot]->setActive(true);
    ImageExtension::ChangeSprite(*ImageItem[slot], item->GetResourceName(), false);
    TextAmount[slot]->setText(
        formatText("<color=#DF3905>{0}</color><color=#934E16>/{1}</color>", owned, owned + missing));
    ++slot;
  }
  TextPrice->setText(ExpandMethods::ToMoneyString(price_));
}

void UINotEnough::OnClickBuy() {
  if (!onConfirmBuy_) return;
  // Refuse a price that doesn't fit into the callback's argument, or the player would be charged the wrong amount.
  const bool isPayable = price_ >= 0 && price_ <= std::numeric_limits<std::int32_t>::max();
  if (!isPayable || Self().GetGoods(Currency::Gem) < price_)
    return Shortages::Instance().ShowNotEnoughCurrencyMessage(Currency::Gem, price_ - Self().GetGoods(Currency::Gem));
  // Takes the callback out first, because OnClickClose clears it.
  const auto buy = std::exchange(onConfirmBuy_, nullptr);
  OnClickClose();
  buy(static_cast<std::int32_t>(price_));
}

void UINotEnough::OnClickClose() {
  onConfirmBuy_ = nullptr;  // ignores the buy button while closing
  Close();
}

}  // namespace talvora
