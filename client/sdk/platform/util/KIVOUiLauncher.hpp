#pragma once

#include "client/sdk/platform/bridge/PlatformObject.hpp"
#include "client/sdk/platform/util/KIVOUiNames.hpp"

namespace talvora {

// The URI of one of the platform's screens.
class KIVOUiUri : public PlatformObject {
 public:
  using PlatformObject::PlatformObject;

  std::string GetAction() const { return Get<std::string>({PlatformModule::Ui, 3}); }
  bool ContainsParameter(const std::string& key) const { return Get<bool>({PlatformModule::Ui, 4}, key); }
  std::string GetParameter(const std::string& key) const { return Get<std::string>({PlatformModule::Ui, 5}, key); }
  void SetParameter(const std::string& key, const std::string& val);
};

namespace KIVOUiFactory {
// Returns null unless the player is signed in or LoadServiceProperties has succeeded.
KIVOUiUri GetUiUri(const std::string& action);
}  // namespace KIVOUiFactory

// Shows the platform's screens over the game. KIVOEventListener reports when they open and close.
namespace KIVOUiLauncher {
// Returns false if the URI is null or the screen can't be shown.
bool Launch(const KIVOUiUri& uiUri);
bool LaunchWebPage(const std::string& url, const std::string& title = {});
}  // namespace KIVOUiLauncher

// The platform functions that KIVOUiLauncher calls.
namespace UiFunction {
using kivo::Function, kivo::Module, kivo::Query;

inline constexpr Function<void(ObjectIndex, std::string key, std::string value)> SetParameter{{Module::Ui, 1}};
inline constexpr Query<bool(ObjectIndex)> Launch{{Module::Ui, 0}};
inline constexpr Query<KIVOUiUri(std::string action)> GetUiUri{{Module::Ui, 6}};

}  // namespace UiFunction

}  // namespace talvora
