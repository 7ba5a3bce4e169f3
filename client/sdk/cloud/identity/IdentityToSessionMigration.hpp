#pragma once

#include "client/sdk/cloud/identity/NetworkCredentials.hpp"
#include "client/sdk/cloud/identity/Session.hpp"

namespace talvora::Zumbra {

// Lets a callback receive a session as a std::unique_ptr.
template <>
struct Marshaller<std::unique_ptr<Session>> {
  using Raw = Handle;
  static std::unique_ptr<Session> FromNative(Raw raw) {
    return std::make_unique<Session>(Marshaller<SessionSharedPtr>::FromNative(raw));
  }
};

// Signs in with an account of the SDK's earlier account system, if the library has stored one on this device.
class IdentityToSessionMigration : public Service<IdentityToSessionMigration, "IdentityToSessionMigration"> {
 public:
  using FailureCallback = Handler<"IdentityToSessionMigration.FailureCallback", void(Session::ErrorCode)>;
  using SuccessCallback = Handler<"IdentityToSessionMigration.SuccessCallback", void(std::unique_ptr<Session>)>;
  using Slots = Director<FailureCallback, SuccessCallback>;

  using Service::Service;
  explicit IdentityToSessionMigration(const IdentitySessionParameters& parameters)
      : Service(New<Rethrows("new_IdentityToSessionMigration")>(), parameters) {}

  static bool HasMigratableIdentity() { return CallNative<"IdentityToSessionMigration_HasMigratableIdentity", bool>(); }
  void RestoreMigratableIdentity(const SuccessCallback& onSuccess, const FailureCallback& onFailure) {
    Start<"IdentityToSessionMigration_RestoreMigratableIdentity">(onSuccess, onFailure);
  }
  void LoginMigratableIdentity(const NetworkCredentials& credentials, const SuccessCallback& onSuccess,
                               const FailureCallback& onFailure) {
    Start<Rethrows("IdentityToSessionMigration_LoginMigratableIdentity")>(credentials, onSuccess, onFailure);
  }
};

}  // namespace talvora::Zumbra
