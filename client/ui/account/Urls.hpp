#pragma once

#include <cstdint>
#include <string>

namespace talvora {

// The addresses of all web pages that the game opens or reads.
class Urls {
 public:
  enum class UrlType : std::int32_t {
    PopupNotice,
    GoodReview,
    MarketUrl,
    PrivacyPolicy,
    TermsofUse,
    Coupon,
    LoadingImages,
    Community,
  };
  static std::string GetUrl(UrlType urlType);
  // Returns a query string with the player's country and member number, such as "?local=KR&sno=1001".
  static std::string PlayerQueryString();
  // Returns the language code that the review page uses for the player's country.
  static std::string GetCountryCodePeldorUrl();
};

}  // namespace talvora
