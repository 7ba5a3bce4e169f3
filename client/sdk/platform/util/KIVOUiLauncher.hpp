#pragma once

#include "client/sdk/platform/bridge/PlatformRecord.hpp"
#include "client/sdk/platform/util/KIVOUiNames.hpp"

namespace talvora {

// The address of one of the platform's own screens.
class KIVOUiUri : public PlatformRecord {
 public:
  using PlatformRecord::PlatformRecord;

  std::string GetAction() const { return Get<std::string>({PlatformModule::Ui, 3}); }
  bool ContainsParameter(const std::string& key) const { return Get<bool>({PlatformModule::Ui, 4}, key); }
  std::string GetParameter(const std::string& key) const { return Get<std::string>({PlatformModule::Ui, 5}, key); }
  void SetParameter(const std::string& key, const std::string& val);
};

namespace KIVOUiFactory {
// None while nobody is signed in and the service properties aren't loaded.
KIVOUiUri GetUiUri(const std::string& action);
}  // namespace KIVOUiFactory

// Lets the platform show a screen over the game. KIVOEventListener tells when it shows and closes.
namespace KIVOUiLauncher {
// Whether it did; false for an address that is none.
bool Launch(const KIVOUiUri& uiUri);
bool LaunchWebPage(const std::string& url, const std::string& title = {});
}  // namespace KIVOUiLauncher

// What they send.
namespace UiFunction {
using kivo::Function, kivo::Module, kivo::Query;

inline constexpr Function<void(RecordIndex, std::string key, std::string value)> SetParameter{{Module::Ui, 1}};
inline constexpr Query<bool(RecordIndex)> Launch{{Module::Ui, 0}};
inline constexpr Query<KIVOUiUri(std::string action)> GetUiUri{{Module::Ui, 6}};

}  // namespace UiFunction

}  // namespace talvora
