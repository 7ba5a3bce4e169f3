#pragma once

#include <cstdint>
#include <string>

namespace talvora {

// The services that players can sign in with.
enum class KIVOOAuthProviderType : std::int32_t {
  None = -1,
  Facebook = 2,
  Google = 4,
  Peldor = 5,
  Naver = 6,
  PeldorEx = 10,
  Voltrike = 12,
  Quenda = 13,
  Guest = 14,
  Weibo = 15,
  PeldorJp = 16,
  PeldorJpEmail = 17,
  Line = 20,
  Vendro = 21,
  Vavaz2 = 22,
  Weixin = 23,
  Twitter = 24,
  LuraneJp = 25,
  Baidu = 30,
  _91,
  _360,
  Xiaomi,
  UC,
  Bilibili,
  Flyme,
  _37,
  Huawei,
  Oppo,
  Wandou,
  Anzhi,
  Otaku,
  OtakuChannel,
};

// The account's type, as reported by the platform.
enum class KIVOLoginType : std::int32_t {
  Unknown = 0,
  Guest = 1,
  Facebook = 3,
  Vavaz = 4,
  Quenda = 6,
  Google = 8,
  Naver = 9,
  Line = 11,
  Peldor = 12,
  Vendro = 13,
  Weibo = 15,
  PeldorJp = 16,
  PeldorJpEmail = 17,
  Vavaz2 = 22,
  Weixin = 23,
  Twitter = 24,
  LuraneJp = 25,
  Baidu = 30,
  _91,
  _360,
  Xiaomi,
  UC,
  Bilibili,
  Flyme,
  _37,
  Huawei,
  Oppo,
  Wandou,
  Anzhi,
  Otaku,
  OtakuChannel,
};

// The services that an account can be linked to.
enum class KIVOMappingType : std::int32_t {
  None = -1,
  Peldor,
  Quenda,
  Facebook,
  Twitter,
  Google,
  Naver,
  Vendro = 7,
  Vavaz,
  Vavaz2,
  Weixin,
  Weibo,
  LuraneJp,
  PeldorJp,
  PeldorJpEmail,
};

// Returns the name that the game server and the preferences use, such as "PELDORJP_EMAIL". Returns an empty string for
// an invalid value.
std::string NameOf(KIVOOAuthProviderType provider);
std::string NameOf(KIVOMappingType mappingType);
KIVOOAuthProviderType FindProvider(const std::string& name);

// The names of login providers, and the keys of the data to pass with them.
namespace AuthTypes {
inline constexpr const char *Guest = "guest", *Peldor = "peldor", *Facebook = "facebook", *Google = "google",
                            *AppleGameCenter = "appleGameCenter", *Naver = "naver", *Vendro = "vendro",
                            *Vavaz = "vavaz", *Line = "line", *Unknown = "unknown";
}
namespace LoginParams {
inline constexpr const char *Code = "code", *AccessToken = "accessToken", *GameInfoString = "gameInfoString";
}

}  // namespace talvora
