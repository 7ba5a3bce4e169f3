/*
 * Registers and unregisters a device by its token, and reads service details out of a
 * notification's JSON. Registration works on an object tied to an identity session and answers
 * through callbacks. The parsing functions are static, so a notification can be read before such
 * an object exists.
 */
#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"

namespace talvora::Zumbra {

// Registers this device for push notifications and parses them.
class PushNotifications : public Service<PushNotifications, "PushNotifications"> {
 public:
  // The result of parsing a notification: the service it is for, and its content.
  class Info : public Proxy<"PushNotifications_Info"> {
   public:
    using Proxy::Proxy;
    Info() : Proxy(New<"new_PushNotifications_Info">()) {}

    ZUMBRA_FIELD(Text, ServiceId)
    ZUMBRA_FIELD(Text, Content)
  };

  using SuccessCallback = Handler<"PushNotifications.SuccessCallback", void()>;
  using ErrorCallback = Handler<"PushNotifications.ErrorCallback", void(int errorCode, const Text& message)>;
  using Slots = Director<SuccessCallback, ErrorCallback>;

  using Service::Service;
  // The token is fixed here and has no setter, so a changed token needs a new object.
  PushNotifications(const IdentitySessionBase& identity, const Text& deviceToken)
      : Service(New<Rethrows("new_PushNotifications")>(), identity.SharedPtr(), deviceToken) {}

  void RegisterDevice(const SuccessCallback& onSuccess, const ErrorCallback& onError) {
    Start<"PushNotifications_RegisterDevice">(onSuccess, onError);
  }
  // Shares its callback types with RegisterDevice. Success carries no data, so a handler used for
  // both can't tell which call it answers.
  void UnregisterDevice(const SuccessCallback& onSuccess, const ErrorCallback& onError) {
    Start<"PushNotifications_UnregisterDevice">(onSuccess, onError);
  }
  Text GetDeviceToken() const { return Call<"PushNotifications_GetDeviceToken", Text>(); }

  static Text ServiceIdFromRemoteNotification(const Text& payloadAsJSON) {
    return CallNative<Rethrows("PushNotifications_ServiceIdFromRemoteNotification"), Text>(payloadAsJSON);
  }
  // Returns the content along with the service id, where the function above returns only the id.
  static Info ServiceInfoFromRemoteNotification(const Text& payloadAsJSON) {
    return CallNative<Rethrows("PushNotifications_ServiceInfoFromRemoteNotification"), Info>(payloadAsJSON);
  }
};

}  // namespace talvora::Zumbra
