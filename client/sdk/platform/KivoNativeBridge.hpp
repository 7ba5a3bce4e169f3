#pragma once

#include <memory>

#include "client/sdk/platform/KIVOCallbackHandler.hpp"
#include "client/sdk/platform/NativePluginUtil.hpp"
#include "client/sdk/platform/PlatformBridge.hpp"

namespace talvora {

// The only place where the game crosses to the publisher's half of the platform.
class KivoNativeBridge : public Singleton<KivoNativeBridge> {
 public:
  // Whoever starts the game brings the other half.
  void Connect(std::unique_ptr<PlatformBridge> platform);
  bool IsConnected() const { return platform_ != nullptr; }
  void CallWaitingCallbacks() { platform().CallWaitingCallbacks(); }
  void ReleaseObject(std::int32_t index) { platform().ReleaseObject(index); }

  template <class Callback, class... Values>
  void CoreCall(CoreFunction function, Callback callback, const Values&... values) {
    Call(PlatformModule::Core, static_cast<std::int32_t>(function), std::move(callback), values...);
  }
  template <class Callback, class... Values>
  void UtilCall(UtilFunction function, Callback callback, const Values&... values) {
    Call(PlatformModule::Util, static_cast<std::int32_t>(function), std::move(callback), values...);
  }
  template <class Callback>
  void ProfileCall(ProfileFunction function, Callback callback) {
    Call(PlatformModule::Profile, static_cast<std::int32_t>(function), std::move(callback));
  }
  template <class Callback>
  void PurchaseCall(PaymentFunction function, Callback callback) {
    Call(PlatformModule::Payment, static_cast<std::int32_t>(function), std::move(callback));
  }
  template <class... Values>
  void ConfigCall(ConfigurationFunction function, const Values&... values) {
    Tell(PlatformModule::Configuration, static_cast<std::int32_t>(function), values...);
  }
  template <class... Values>
  void UiCall(UiFunction function, const Values&... values) {
    Tell(PlatformModule::Ui, static_cast<std::int32_t>(function), values...);
  }

  template <class Result, class... Values>
  Result CoreGet(CoreQuery query, const Values&... values) {
    return Get<Result>(PlatformModule::Core, static_cast<std::int32_t>(query), values...);
  }
  template <class Result, class... Values>
  Result UtilGet(UtilQuery query, const Values&... values) {
    return Get<Result>(PlatformModule::Util, static_cast<std::int32_t>(query), values...);
  }
  template <class Result, class... Values>
  Result ProfileGet(ProfileQuery query, const Values&... values) {
    return Get<Result>(PlatformModule::Profile, static_cast<std::int32_t>(query), values...);
  }
  template <class Result, class... Values>
  Result UiGet(UiQuery query, const Values&... values) {
    return Get<Result>(PlatformModule::Ui, static_cast<std::int32_t>(query), values...);
  }
  template <class Result>
  Result ConfigGet(ConfigurationQuery query) {
    return Get<Result>(PlatformModule::Configuration, static_cast<std::int32_t>(query));
  }

 private:
  PlatformBridge& platform();

  template <class Callback, class... Values>
  void Call(PlatformModule module, std::int32_t function, Callback callback, const Values&... values) {
    PlatformBridge& other = platform();
    const int handle = KIVOCallbackHandler::Instance().RegisterCallback(std::move(callback));
    other.Call(module, function, handle, NativePluginUtil::MakeMessage(values...));
  }
  // A call that gets no answer.
  template <class... Values>
  void Tell(PlatformModule module, std::int32_t function, const Values&... values) {
    platform().Call(module, function, KIVOCallbackHandler::None, NativePluginUtil::MakeMessage(values...));
  }
  template <class Result, class... Values>
  Result Get(PlatformModule module, std::int32_t query, const Values&... values) {
    return NativePluginUtil::ConvertValue<Result>(
        platform().Get(module, query, NativePluginUtil::MakeMessage(values...)));
  }

  std::unique_ptr<PlatformBridge> platform_;
};

}  // namespace talvora
