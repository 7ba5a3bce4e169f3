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

// Identifies a function of the platform, either by module and key or by class and method.
struct PlatformEntry {
  constexpr PlatformEntry(PlatformModule module, std::int32_t key) : Module(module), Key(key) {}
  constexpr PlatformEntry(std::string_view className, std::string_view method) : Class(className), Method(method) {}
  auto operator<=>(const PlatformEntry&) const = default;

  PlatformModule Module = PlatformModule::None;
  std::int32_t Key = 0;
  std::string_view Class, Method;
};

// The native side of the publisher's platform. NativePluginUtil describes the format of the messages. Calls to unknown
// functions throw an exception.
class PlatformBridge {
 public:
  virtual ~PlatformBridge() = default;

  // Answers on a later frame or never. The answer starts with `handle`, which is -1 if no answer is expected.
  virtual void Call(PlatformModule module, std::int32_t function, int handle, const std::string& message) = 0;
  virtual std::string Get(PlatformModule module, std::int32_t query, const std::string& message) = 0;
  // If the method belongs to an object, the message starts with the object's index. If the method answers later, the
  // message ends with a handle.
  virtual std::string Invoke(std::string_view className, std::string_view method, const std::string& message) = 0;
  // Releases an object that the platform returned, such as a profile.
  virtual void ReleaseObject(std::int32_t index) = 0;
  // Call after each login. Until then, the platform delays all other answers.
  virtual void CallWaitingCallbacks() = 0;

  // Called with answers and events on the main thread, but never during one of the functions above.
  std::function<void(const std::string& handler, const std::string& message)> Receive;
};

}  // namespace talvora
