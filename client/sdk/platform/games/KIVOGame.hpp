#pragma once

#include "client/sdk/platform/bridge/PlatformObject.hpp"

namespace talvora {

// A game on the platform.
class KIVOGame : public PlatformObject {
  static constexpr std::string_view Class = "com.drevik.kivo.deprecated.KivoGame";
  using Games = kivo::Answer<std::vector<KIVOGame>>;
  static constexpr Games onGamesLoad{"onGamesLoad", "KIVOLoadGamesCB", "Load games success", "load games"};

 public:
  using PlatformObject::PlatformObject;

  static constexpr kivo::Function<Games(std::int32_t index, std::int32_t count)> LoadGames{{Class, "kivoLoadGames"},
                                                                                           onGamesLoad};
  static constexpr kivo::Function<Games(std::vector<std::int32_t> gameNos)> LoadGamesByNumber{{Class, "kivoLoadGames2"},
                                                                                              onGamesLoad};

  std::int32_t GetGameNo() const { return Get<std::int32_t>({Class, "getGameNo"}); }
  std::string GetGameID() const { return Get<std::string>({Class, "getGameID"}); }
  std::string GetGameName() const { return Get<std::string>({Class, "getGameName"}); }
  std::string GetGameIconURL() const { return Get<std::string>({Class, "getGameIconURL"}); }
  std::string GetStatusCode() const { return Get<std::string>({Class, "getStatusCode"}); }
  std::int64_t GetAdminMemberNo() const { return Get<std::int64_t>({Class, "getAdminMemberNo"}); }
  std::string GetRedirectionURL() const { return Get<std::string>({Class, "getRedirectionURL"}); }
  std::string GetBundleID() const { return Get<std::string>({Class, "getBundleID"}); }
  std::string GetCustomURL() const { return Get<std::string>({Class, "getCustomURL"}); }
  bool IsSupported() const { return Get<bool>({Class, "isSupported"}); }
  bool IsInstalled() const { return Get<bool>({Class, "isInstalled"}); }
  bool LaunchApp(const std::string& requesterURI) const { return Get<bool>({Class, "launchApp"}, requesterURI); }
  bool LaunchStore(const std::string& requesterURI) const { return Get<bool>({Class, "launchStore"}, requesterURI); }
  bool LaunchAppOrStore(const std::string& requesterURI) const {
    return Get<bool>({Class, "launchAppOrStore"}, requesterURI);
  }
};

}  // namespace talvora
