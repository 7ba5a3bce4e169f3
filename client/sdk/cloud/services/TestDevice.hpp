/*
 * Registers or unregisters a device by name for one identity session, reads the device's own name
 * and sends log lines to a server, each through a native function. Registration needs an instance
 * and answers with a bool in a callback, while the name and log calls are static and need no
 * session.
 */
#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"

namespace talvora::Zumbra {

// Registers this device as one of the team's test devices.
class TestDevice : public Service<TestDevice, "TestDevice"> {
 public:
  // Counting starts at 1, so LoglevelDebug is 4 and a zero-initialized LogLevel matches no
  // enumerator.
  enum class LogLevel { LoglevelError = 1, LoglevelWarning, LoglevelInfo, LoglevelDebug };
  using ResultCallback = Handler<"TestDevice.ResultCallback", void(bool result)>;
  using Slots = Director<ResultCallback>;

  using Service::Service;
  explicit TestDevice(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_TestDevice")>(), identity.SharedPtr()) {}

  void RegisterDevice(const Text& name, const ResultCallback& resultCallback) {
    Start<Rethrows("TestDevice_RegisterDevice")>(name, resultCallback);
  }
  void UnregisterDevice(const Text& name, const ResultCallback& resultCallback) {
    Start<Rethrows("TestDevice_UnregisterDevice")>(name, resultCallback);
  }
  static Text GetDeviceName() { return CallNative<"TestDevice_GetDeviceName", Text>(); }
  static void ServerLog(const Text& tag, LogLevel level, const Text& message) {
    CallNative<Rethrows("TestDevice_ServerLog")>(tag, level, message);
  }
};

}  // namespace talvora::Zumbra
