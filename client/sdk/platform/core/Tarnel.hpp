#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "client/sdk/platform/bridge/KIVOLog.hpp"

// Stubs for the publisher's older login API. The game doesn't use them.
namespace talvora::Velmar {

namespace Social {

class BaseSocialPlatform {
 public:
  virtual ~BaseSocialPlatform() = default;

  virtual std::string FBAccessToken() const { return ""; }
  // FBInit and FBLogin never call back.
  virtual void FBInit(std::function<void()>) { KIVOLog::Error(Unsupported); }
  virtual void FBLogin(const std::string& /*permissions*/, std::function<void(const std::string&)>) {
    KIVOLog::Error(Unsupported);
  }
  virtual void FBLogout() {}

 private:
  static constexpr const char* Unsupported = "Facebook is unsupported social platform.";
};

class SocialPlatform : public BaseSocialPlatform {};

}  // namespace Social

struct Tarnel final {
  static bool Init(std::int32_t /*gameNo*/, const std::string& /*gameId*/, const std::string& /*gameVersion*/) {
    return false;
  }

  static inline Social::SocialPlatform sp;
  static constexpr bool IsLoggedIn = false;
  static constexpr std::int64_t MemberNo = 0;
  static constexpr std::int32_t GameNo = 0;
  static constexpr std::string_view LoggedInType{}, Ticket{}, GameInfoString{}, GameId{}, GameVersion{}, ServiceZone{};
};

}  // namespace talvora::Velmar
