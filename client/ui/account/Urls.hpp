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
  // "?local=KR&sno=1001", for pages that want to know who comes.
  static std::string PlayerQuery();
  // The language that the review page knows the player's country by.
  static std::string GetCountryCodePeldorUrl();
};

}  // namespace talvora
