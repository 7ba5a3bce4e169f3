#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// The address of one of the platform's own screens. The platform keeps it for as long as this lives.
class KIVOUiUri {
 public:
  static constexpr const char* WEBVIEW = "webview";                    // an action
  static constexpr const char *WEB_URL = "weburl", *TITLE = "_title";  // its parameters

  explicit KIVOUiUri(std::int32_t index) : index_(index) {}
  KIVOUiUri(const KIVOUiUri&) = delete;
  KIVOUiUri& operator=(const KIVOUiUri&) = delete;
  ~KIVOUiUri();

  void SetParameter(const std::string& key, const std::string& val);

 private:
  friend class KIVOUiLauncher;
  std::int32_t index_;
};

namespace KIVOUiFactory {
// Null while nobody is signed in and the service properties aren't loaded.
std::unique_ptr<KIVOUiUri> GetUiUri(const std::string& action);
}  // namespace KIVOUiFactory

// Lets the platform show a screen over the game.
class KIVOUiLauncher : public Singleton<KIVOUiLauncher> {
 public:
  // Whether it did; false for null.
  bool Launch(const KIVOUiUri* uiUri) const;
};

}  // namespace talvora
