#include "client/sdk/device/BundleServerList.hpp"

#include <filesystem>

#include "client/sdk/device/GameSettings.hpp"
#include "engine/base/EnumNames.hpp"

namespace talvora {

std::string UrlOf(BundleServerList server) {
  using enum BundleServerList;
  const GameSettings& settings = GameSettings::Instance();
  if (server == MANUAL) return settings.BundleServerUrl;
  const std::string platform = "/AssetBundles_Android";
  if (server < SERVER_DEV || server > MANUAL)
    return "file://" + std::filesystem::current_path().generic_string() + platform;

  // The server's folder is the enumerator's name without its prefix, such as "REAL" for CDN_REAL.
  const std::string_view name = EnumNames<BundleServerList>[static_cast<std::size_t>(server)];
  const std::string host = server < CDN_FEATURED ? settings.TeamBundleHost + "/" : settings.BundleHost + "/GAME_";
  return host + std::string(name.substr(name.find('_') + 1)) + platform;
}

}  // namespace talvora
