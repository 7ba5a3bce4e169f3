/*
 * Keeps the store's products by id, with one price text for display and one number for
 * calculations. Both Replace overloads turn their store's product type into AddItem calls, and
 * AddItem works out the two prices. The getters only read the map, so they give their fallback
 * values until a Replace or AddItem has filled it.
 */
#include "client/sdk/platform/store/InAppItems.hpp"

#include <optional>

#include "client/sdk/platform/store/KIVOPayment.hpp"
#include "engine/base/Format.hpp"
#include "engine/base/ParseNumber.hpp"

namespace talvora {
namespace {

std::string KeepCharacters(std::string text, std::string_view kept) {
  std::erase_if(text, [&](char letter) { return kept.find(letter) == std::string_view::npos; });
  return text;
}

// Adds the 10% tax, which the store's prices in won don't include. Returns the price unchanged if it contains no
// number.
std::string AddKoreanTax(const std::string& price) {
  const auto won = parseNumber<std::int32_t>(KeepCharacters(price, "0123456789"));
  // Multiplies in 64 bits because a large 32-bit price times 11 would overflow. "￦10,000" becomes
  // 10000, then 11000, and is shown as "￦11,000". The division drops fractions: 1005 gives 1105.
  return won ? "￦" + formatNumber(std::int64_t{*won} * 11 / 10, "#,0") : price;
}

}  // namespace

void InAppItems::AddItem(const std::string& id, const std::string& price, const std::string& currencyCode,
                         const std::string& currencyIsoCode, const std::string& priceAmountMicro) {
  if (inAppItems_.contains(id)) return;
  // Stored before the number is read, so an item with an unreadable price still exists, with a
  // PriceF of 0.
  InAppItem& item = inAppItems_[id] = {currencyCode == "KRW" ? AddKoreanTax(price) : price, currencyCode,
                                       currencyIsoCode, priceAmountMicro};
  if (!priceAmountMicro.empty()) {
    // 990000 gives 0.99. Text that isn't a number gives 0 and doesn't fire OnUnreadablePrice.
    item.PriceF = static_cast<float>(parseNumber<double>(priceAmountMicro).value_or(0) / 1'000'000);
  } else if (const auto number = parseNumber<float>(KeepCharacters(item.Price, "0123456789."))) {
    // Reads the stored price, so an amount in won already includes the tax. "$1,234.50" gives
    // 1234.5.
    item.PriceF = *number;
  } else {
    OnUnreadablePrice(
        formatText("onProductInfos - Price : {0}, CurrencyCode : {1}, CurrencyIsoCode : {2}, PriceAmountMicro : {3}, "
                   "Exception : the price contains no number",
                   price, currencyCode, currencyIsoCode, priceAmountMicro));
  }
}

bool InAppItems::Replace(const std::vector<GoogleProductInfo>& products) {
  if (!products.empty()) Clear();
  for (const GoogleProductInfo& info : products) {
    // This product type has no separate ISO code, so the currency code fills both places.
    AddItem(info.mProductId, info.mPrice, info.mCurrencyCode, info.mCurrencyCode, info.mPriceAmountMicro);
  }
  return !products.empty();
}

bool InAppItems::Replace(const std::vector<StoreProductInfo>& products) {
  if (!products.empty()) Clear();
  for (const StoreProductInfo& info : products) {
    // There is no amount in millionths here; the empty text makes AddItem read the number from the
    // price.
    AddItem(info.mProductIdentifier, info.mPrice, info.mCurrencyCode, info.mCurrencyIsoCode, "");
  }
  return !products.empty();
}

const InAppItems::InAppItem* InAppItems::GetItem(std::string_view id) const {
  const auto found = inAppItems_.find(id);
  return found == inAppItems_.end() ? nullptr : &found->second;
}

std::string InAppItems::GetPrice(std::string_view id) const {
  const InAppItem* item = GetItem(id);
  return item ? item->Price : "0";
}

float InAppItems::GetPriceFloat(std::string_view id) const {
  const InAppItem* item = GetItem(id);
  return item ? item->PriceF : 0;
}

std::string InAppItems::GetDisplayPrice(std::string_view id) const {
  const InAppItem* item = GetItem(id);
  return item && !item->CurrencyIsoCode.empty() ? item->CurrencyIsoCode + " " + item->Price : GetPrice(id);
}

}  // namespace talvora
