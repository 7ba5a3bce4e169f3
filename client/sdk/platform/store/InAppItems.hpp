#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "client/foundation/Singleton.hpp"

namespace talvora {

struct GoogleProductInfo;
struct StoreProductInfo;

// The store's prices by product id. Empty until they are loaded.
class InAppItems : public Singleton<InAppItems> {
 public:
  struct InAppItem {
    std::string Price;  // formatted for display
    std::string CurrencyCode, CurrencyIsoCode;
    std::string PriceAmountMicro;  // in millionths of the currency; may be empty
    float PriceF = 0;
  };

  void Clear() { inAppItems_.clear(); }
  // Does nothing if the id already exists.
  void AddItem(const std::string& id, const std::string& price, const std::string& currencyCode,
               const std::string& currencyIsoCode, const std::string& priceAmountMicro);
  // Replaces all items. An empty list means that the store has failed. In that case, keeps the old items and returns
  // false.
  bool Replace(const std::vector<GoogleProductInfo>& products);
  bool Replace(const std::vector<StoreProductInfo>& products);

  // Return null, "0" or 0 if the id is unknown.
  const InAppItem* GetItem(std::string_view id) const;
  std::string GetPrice(std::string_view id) const;
  float GetPriceFloat(std::string_view id) const;
  std::string GetDisplayPrice(std::string_view id) const;  // for example "USD $0.99"

  // Fired if a price contains no number. The parameter is a message for our log service.
  Signal<const std::string&> OnUnreadablePrice;

 private:
  std::map<std::string, InAppItem, std::less<>> inAppItems_;
};

}  // namespace talvora
