#include "peers/cloud/library/core/Json.hpp"
#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

// Small services for a device: configuration, time, and registration as a test device or for push notifications.

constexpr Chars Unreachable = "The cloud can't be reached.";
constexpr Int UnreachableCode = 1;

class AppConfiguration : public Service {
  enum Slot { Success, Failure };

 public:
  using Service::Service;

  void Fetch(Context onSuccess, Context onError) {
    Request([=, this] { Raise(Failure, onError, UnreachableCode, Unreachable); },
            [=, this] { Raise(Success, onSuccess, TheCloud().samples.configuration); });
  }
};

// Provides the time in seconds since 1970, or zero before the first successful Sync.
class NetworkTime : public Service {
  enum Slot { Success, Failure };

 public:
  using Service::Service;

  bool isSynced = false;
  std::uint64_t Time() const { return isSynced ? TheCloud().Now() / 1000 : 0; }

  void Sync(Context onSuccess, Context onError) {
    Request([=, this] { Raise(Failure, onError, UnreachableCode, Unreachable); },
            [=, this] {
              isSynced = true;
              Raise(Success, onSuccess, Time());
            });
  }
};

class TestDevice : public Service {
  enum Slot { Result };

 public:
  using Service::Service;

  // Adds the device to the list of test devices, or removes it. Removing fails if the device isn't on the list.
  void Register(const Text& name, bool registered, Context onResult) {
    Request([=, this] { Raise(Result, onResult, false); },
            [=, this] {
              if (registered) MyAccount().testDevices.insert(name);
              Raise(Result, onResult, registered || MyAccount().testDevices.erase(name) > 0);
            });
  }
};

class PushNotifications : public Service {
  enum Slot { Success, Failure };
  static constexpr Int NotRegisteredCode = 2;

 public:
  PushNotifications(SharedIdentity identity, Text token) : Service(std::move(identity)), token(std::move(token)) {}

  const std::string token;

  void Register(bool registered, Context onSuccess, Context onError) {
    Request([=, this] { Raise(Failure, onError, UnreachableCode, Unreachable); },
            [=, this] {
              if (registered) MyAccount().pushDevices.insert(token);
              if (registered || MyAccount().pushDevices.erase(token)) return Raise(Success, onSuccess);
              Raise(Failure, onError, NotRegisteredCode, "The device isn't registered.");
            });
  }
};

// The content of a push notification, for example {"service": "mailbox", "content": "..."}.
struct PushInfo {
  std::string service, content;

  static PushInfo Parse(const Text& payload) {
    TextMap fields = FromJson<TextMap>(payload);
    return {fields["service"], fields["content"]};
  }
};

// clang-format off
ENTRY(void*, new_AppConfiguration, (SharedIdentity* identity), NewService<AppConfiguration>(IdentityOf(identity)))
DELETER(delete_AppConfiguration)
ENTRY(void, AppConfiguration_director_connect, (Service* self, Fn a, Fn b), Connect(self, {a, b}))
ENTRY(void, AppConfiguration_Fetch, (AppConfiguration* self, Context ok, Context failed), At(self).Fetch(ok, failed))

ENTRY(void*, new_NetworkTime, (SharedIdentity* identity), NewService<NetworkTime>(IdentityOf(identity)))
DELETER(delete_NetworkTime)
ENTRY(void, NetworkTime_director_connect, (Service* self, Fn a, Fn b), Connect(self, {a, b}))
ENTRY(void, NetworkTime_Sync, (NetworkTime* self, Context ok, Context failed), At(self).Sync(ok, failed))
GETTER(std::uint64_t, NetworkTime_GetTime, NetworkTime, Time())
GETTER(Bool, NetworkTime_IsSync, NetworkTime, isSynced)

ENTRY(void*, new_TestDevice, (SharedIdentity* identity), NewService<TestDevice>(IdentityOf(identity)))
DELETER(delete_TestDevice)
ENTRY(void, TestDevice_director_connect, (Service* self, Fn a), Connect(self, {a}))
ENTRY(void, TestDevice_RegisterDevice, (TestDevice* self, Chars name, Context done),
      At(self).Register(name, true, done))
ENTRY(void, TestDevice_UnregisterDevice, (TestDevice* self, Chars name, Context done),
      At(self).Register(name, false, done))
ENTRY(char*, TestDevice_GetDeviceName, (), NewText("local-device"))
ENTRY(void, TestDevice_ServerLog, (Chars tag, Int level, Chars message),
      TheCloud().Log("log " + std::to_string(level) + " " + Text(tag) + " " + Text(message)))

ENTRY(void*, new_PushNotifications, (SharedIdentity* identity, Chars token),
      NewService<PushNotifications>(IdentityOf(identity), token))
DELETER(delete_PushNotifications)
ENTRY(void, PushNotifications_director_connect, (Service* self, Fn a, Fn b), Connect(self, {a, b}))
ENTRY(void, PushNotifications_RegisterDevice, (PushNotifications* self, Context ok, Context failed),
      At(self).Register(true, ok, failed))
ENTRY(void, PushNotifications_UnregisterDevice, (PushNotifications* self, Context ok, Context failed),
      At(self).Register(false, ok, failed))
TEXT_GETTER(PushNotifications_GetDeviceToken, PushNotifications, token)
ENTRY(char*, PushNotifications_ServiceIdFromRemoteNotification, (Chars payload),
      NewText(PushInfo::Parse(payload).service))
ENTRY(PushInfo*, PushNotifications_ServiceInfoFromRemoteNotification, (Chars payload),
      NewCopy(PushInfo::Parse(payload)))
ENTRY(PushInfo*, new_PushNotifications_Info, (), New<PushInfo>())
DELETER(delete_PushNotifications_Info)
TEXT_FIELD(PushNotifications_Info_ServiceId, PushInfo, service)
TEXT_FIELD(PushNotifications_Info_Content, PushInfo, content)
// clang-format on

}  // namespace localcloud
