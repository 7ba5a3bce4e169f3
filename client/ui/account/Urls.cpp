/*
 * Builds web addresses from the base addresses in the settings, the player's country and the
 * member number. GetUrl picks the page by type, and some pages also depend on the country. Values
 * that come as text are percent-encoded before they go into a query, while numbers are inserted as
 * they are.
 */
#include "client/ui/account/Urls.hpp"

#include <cctype>

#include "client/sdk/device/GameSettings.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

// Percent-encodes a value for the query part of an address.
std::string UrlEncode(const std::string& text) {
  constexpr char Hex[] = "0123456789ABCDEF";
  std::string encoded;
  // Works on bytes, so a character with several UTF-8 bytes becomes several groups: "é" gives
  // "%C3%A9". The bytes are unsigned because isalnum doesn't accept negative values and the shift
  // must give an index from 0 to 15.
  for (const unsigned char c : text) {
    if (std::isalnum(c) || c == '-' || c == '_' || c == '.' || c == '~')
      encoded += static_cast<char>(c);
    else
      encoded += {'%', Hex[c >> 4], Hex[c & 15]};
  }
  return encoded;
}

std::string Country() { return KIVOControlManager::Instance().GetCountryCode(); }

// Korea, Japan and Taiwan have their own community pages; all other countries share one.
std::string CommunityPage(const std::string& country) {
  const GameSettings& settings = GameSettings::Instance();
  if (country == "KR") return settings.CommunityKoreaUrl;
  if (country == "JP") return settings.CommunityJapanUrl;
  if (country == "TW") return settings.CommunityTaiwanUrl;
  return settings.CommunityUrl;
}

}  // namespace

// Hong Kong shares "tw" with Taiwan. Any country that isn't listed gets "ko", as Korea does.
std::string Urls::GetCountryCodePeldorUrl() {
  const std::string country = Country();
  if (country == "JP") return "jp";
  if (country == "CN") return "cn";
  if (country == "HK" || country == "TW") return "tw";
  return "ko";
}

std::string Urls::PlayerQueryString() {
  return formatText("?local={0}&sno={1}", UrlEncode(Country()), KIVOControlManager::Instance().GetMemberNo());
}

std::string Urls::GetUrl(UrlType urlType) {
  const KIVOControlManager& platform = KIVOControlManager::Instance();
  const GameSettings& settings = GameSettings::Instance();
  const std::string& portal = settings.PortalUrl;
  // Encoding leaves letters unchanged, so the comparisons with codes such as "KR" below still work
  // on the encoded value.
  const std::string country = UrlEncode(Country());
  const std::int64_t member = platform.GetMemberNo();
  switch (urlType) {
    case UrlType::PopupNotice: {
      const PlayerState::Player& player = Self();
      return portal + formatText("/service/popup?local={0}&level={1}&regist_time={2}&sno={3}", country, player.Level(),
                                 static_cast<std::int64_t>(player.CreateTime), member);
    }
    case UrlType::GoodReview:
      return settings.InAppUrl + formatText("/goodReview/goodReview.drevik?sno={0}&lang={1}&gameName={2}", member,
                                            GetCountryCodePeldorUrl(), UrlEncode(platform.GetGameNo()));
    case UrlType::MarketUrl:
      return platform.GetDownloadUrl();
    // This page and the terms of use have a Korean version and an English one for all other
    // countries. The path already contains a query in the second case, so anything appended there
    // must begin with "&".
    case UrlType::PrivacyPolicy:
      return settings.TermsUrl + (country == "KR" ? "/terms/Halvarn/privacy.drevik"
                                                  : "/terms/agreement.drevik?termsType=Halvarn_global_privacy&lang=en");
    case UrlType::TermsofUse:
      return settings.TermsUrl + (country == "KR" ? "/terms/Halvarn/agreement.drevik"
                                                  : "/terms/agreement.drevik?termsType=Halvarn_global_agree&lang=en");
    case UrlType::Coupon:
      return portal + "/coupon/regist.drevik" + PlayerQueryString();
    case UrlType::LoadingImages:
      return portal + "/service/loading?local=" + country;
    case UrlType::Community:
      return CommunityPage(country);
  }
  // Reached only with a value outside the enum, because each enumerator returns above.
  return "";
}

}  // namespace talvora
