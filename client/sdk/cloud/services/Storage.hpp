/*
 * Saves and loads text values under keys, for one player or, when reading, for several accounts at
 * once. Set and Get return nothing and answer through callbacks that repeat the key, so one
 * handler can serve many requests. When a save meets a newer value in the cloud, the conflict
 * callback is given both values and returns the one to store.
 */
#pragma once

#include "client/sdk/cloud/binding/Service.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"

namespace talvora::Zumbra {

// Stores strings for a player in the cloud, by key.
class Storage : public Service<Storage, "Storage"> {
 public:
  enum class Scope { ScopeRawKeys, ScopeClientWide };
  // ModeRaw is 1 and ModeCompressed is 2, so 0 is no valid mode.
  enum class UploadMode { ModeRaw = 1, ModeCompressed };
  // Serves reads and writes alike. ErrorMalformedRequest is 0, so don't test a code against zero
  // to detect success.
  enum class ErrorCode {
    ErrorMalformedRequest,
    ErrorNoSuchKey,
    ErrorConflict,
    ErrorServiceNotAvailable,
    ErrorNetworkFailure,
    ErrorUndecodableCompressedData
  };

  using DataGetErrorCallback =
      Handler<"Storage.DataGetErrorCallback", void(const Text& key, ErrorCode), Lifetime::EndsUnlessThrown>;
  using DataByAccountIdGetCallback =
      Handler<"Storage.DataByAccountIdGetCallback", void(const Text& key, TextMap accountToValueMap),
              Lifetime::EndsUnlessThrown>;
  // Called if the cloud contains a newer value. Returns the value to store.
  using DataSetConflictCallback =
      Handler<"Storage.DataSetConflictCallback", Text(const Text& key, const Text& localValue, const Text& remoteValue),
              Lifetime::Repeats>;
  using DataGetCallback =
      Handler<"Storage.DataGetCallback", void(const Text& key, const Text& value), Lifetime::EndsUnlessThrown>;
  using DataSetFailedCallback =
      Handler<"Storage.DataSetFailedCallback", void(const Text& key, ErrorCode), Lifetime::EndsUnlessThrown>;
  using DataSetCallback = Handler<"Storage.DataSetCallback", void(const Text& key), Lifetime::EndsUnlessThrown>;
  using Slots = Director<DataGetErrorCallback, DataByAccountIdGetCallback, DataSetConflictCallback, DataGetCallback,
                         DataSetFailedCallback, DataSetCallback>;

  using Service::Service;
  Storage(const IdentitySessionBase& identity, Scope scope)
      : Service(New<Rethrows("new_Storage_0")>(), identity.SharedPtr(), scope) {}
  explicit Storage(const IdentitySessionBase& identity)
      : Service(New<Rethrows("new_Storage_1")>(), identity.SharedPtr()) {}

  // The conflict callback is the only one here marked Repeats and the only one that returns a
  // value. If the local value is 5 and the remote one 7, a callback that keeps the larger returns
  // 7.
  void Set(const Text& key, const Text& value, const DataSetCallback& onSuccess, const DataSetFailedCallback& onFailure,
           const DataSetConflictCallback& onConflict, UploadMode mode) {
    Start<Rethrows("Storage_Set_0")>(key, value, onSuccess, onFailure, onConflict, mode);
  }
  // Gives no upload mode, so the native side chooses it.
  void Set(const Text& key, const Text& value, const DataSetCallback& onSuccess, const DataSetFailedCallback& onFailure,
           const DataSetConflictCallback& onConflict) {
    Start<Rethrows("Storage_Set_1")>(key, value, onSuccess, onFailure, onConflict);
  }
  void Get(const Text& key, const DataGetCallback& onSuccess, const DataGetErrorCallback& onError) {
    Start<Rethrows("Storage_Get_0")>(key, onSuccess, onError);
  }
  // Reads one key for several accounts and delivers a single map from account to value. The error
  // callback gets only the key and a code, so it can't tell which account failed.
  void Get(const Texts& accountIds, const Text& key, const DataByAccountIdGetCallback& onSuccess,
           const DataGetErrorCallback& onError) {
    Start<Rethrows("Storage_Get_1")>(accountIds, key, onSuccess, onError);
  }
};

}  // namespace talvora::Zumbra
