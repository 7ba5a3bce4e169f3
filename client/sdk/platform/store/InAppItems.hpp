#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "client/foundation/Singleton.hpp"

namespace talvora {

struct GoogleProductInfo;
struct StoreProductInfo;

// What the store asks for its products, by their ids. Empty until it has answered.
class InAppItems : public Singleton<InAppItems> {
 public:
  struct InAppItem {
    std::string Price;  // to show
    std::string CurrencyCode, CurrencyIsoCode;
    std::string PriceAmountMicro;  // millionths of the currency's unit; may be empty
    float PriceF = 0;
  };

  void Clear() { inAppItems_.clear(); }
  // The first entry for an id stays.
  void AddItem(const std::string& id, const std::string& price, const std::string& currencyCode,
               const std::string& currencyIsoCode, const std::string& priceAmountMicro);
  // With a store's answer. An empty one is its only way to fail: then the prices stay, and the result is false.
  bool Replace(const std::vector<GoogleProductInfo>& products);
  bool Replace(const std::vector<StoreProductInfo>& products);

  // Null, "0" or 0 for an unknown id.
  const InAppItem* GetItem(std::string_view id) const;
  std::string GetPrice(std::string_view id) const;
  float GetPriceFloat(std::string_view id) const;
  std::string GetDisplayPrice(std::string_view id) const;  // "USD $0.99"

  // With a line for the maker's log, when a price holds no number.
  Signal<const std::string&> OnUnreadablePrice;

 private:
  std::map<std::string, InAppItem, std::less<>> inAppItems_;
};

}  // namespace talvora
