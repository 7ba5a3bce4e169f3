/*
 * Synchronizes with the cloud's clock and lets the game read the time afterwards. Sync answers
 * through one of its callbacks, with the time or with an error code and message. GetTime and
 * IsSync return directly and take no callbacks.
 */
#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"

namespace talvora::Zumbra {

// Fetches the current time from the cloud.
class NetworkTime : public Service<NetworkTime, "NetworkTime"> {
 public:
  using SyncSuccessCallback = Handler<"NetworkTime.SyncSuccessCallback", void(std::uint64_t time)>;
  using SyncErrorCallback = Handler<"NetworkTime.SyncErrorCallback", void(int errorCode, const Text& message)>;
  using Slots = Director<SyncSuccessCallback, SyncErrorCallback>;

  using Service::Service;
  explicit NetworkTime(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_NetworkTime")>(), identity.SharedPtr()) {}

  void Sync(const SyncSuccessCallback& onSuccess, const SyncErrorCallback& onFailure) {
    Start<"NetworkTime_Sync">(onSuccess, onFailure);
  }
  // The bare number can't tell whether a sync has taken place; IsSync answers that.
  std::uint64_t GetTime() const { return Call<"NetworkTime_GetTime", std::uint64_t>(); }
  bool IsSync() const { return Call<"NetworkTime_IsSync", bool>(); }
};

}  // namespace talvora::Zumbra
