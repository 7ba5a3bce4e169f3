#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace talvora {

enum class PlatformModule {
  None,
  Core,
  Payment,
  Configuration,
  Util,
  Social,
  Ranking,
  RankingScore,
  Ui,
  SupportPlatform,
  Twitter,
  Facebook,
  Ostrel,
  OlderSocial,
  Mail,
  Message,
};

// Where the other half is entered: at a key of one of its modules, or at a method of one of its classes.
struct PlatformEntry {
  constexpr PlatformEntry(PlatformModule module, std::int32_t key) : Module(module), Key(key) {}
  constexpr PlatformEntry(std::string_view className, std::string_view method) : Class(className), Method(method) {}
  auto operator<=>(const PlatformEntry&) const = default;

  PlatformModule Module = PlatformModule::None;
  std::int32_t Key = 0;
  std::string_view Class, Method;
};

// The publisher's half of the platform. Messages are those of NativePluginUtil. An entry that it doesn't have throws.
class PlatformBridge {
 public:
  virtual ~PlatformBridge() = default;

  // Answered on a later frame, if at all. The answer names `handle` first; nobody waits for it if that is -1.
  virtual void Call(PlatformModule module, std::int32_t function, int handle, const std::string& message) = 0;
  virtual std::string Get(PlatformModule module, std::int32_t query, const std::string& message) = 0;
  // The message begins with the record's index for a method of a record, and ends with the handle for one that
  // answers later.
  virtual std::string Invoke(std::string_view className, std::string_view method, const std::string& message) = 0;
  // The platform keeps the records of its answers, such as profiles, under an index until they are released.
  virtual void ReleaseObject(std::int32_t index) = 0;
  // After a sign-in the platform holds its other answers back until the game has taken it in.
  virtual void CallWaitingCallbacks() = 0;

  // Takes answers and events, on the main thread and never inside one of the calls above.
  std::function<void(const std::string& handler, const std::string& message)> Receive;
};

}  // namespace talvora
