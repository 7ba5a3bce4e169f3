#pragma once

#include "client/sdk/cloud/identity/NetworkCredentials.hpp"
#include "client/sdk/cloud/identity/Session.hpp"

namespace talvora::Zumbra {

// A session that a callback brings has its own reference to the native one.
template <>
struct Crossing<std::unique_ptr<Session>> {
  using Raw = Handle;
  static std::unique_ptr<Session> Receive(Raw raw) {
    return std::make_unique<Session>(Crossing<SessionSharedPtr>::Receive(raw));
  }
};

// Turns an identity that the library still has from the earlier account system into a session.
class IdentityToSessionMigration : public Service<IdentityToSessionMigration, "IdentityToSessionMigration"> {
 public:
  using FailureCallback = Handler<"IdentityToSessionMigration.FailureCallback", void(Session::ErrorCode)>;
  using SuccessCallback = Handler<"IdentityToSessionMigration.SuccessCallback", void(std::unique_ptr<Session>)>;
  using Slots = Director<FailureCallback, SuccessCallback>;

  using Service::Service;
  explicit IdentityToSessionMigration(const IdentitySessionParameters& parameters)
      : Service(New<Rethrows("new_IdentityToSessionMigration")>(), parameters) {}

  static bool HasMigratableIdentity() { return Native<"IdentityToSessionMigration_HasMigratableIdentity", bool>(); }
  void RestoreMigratableIdentity(const SuccessCallback& onSuccess, const FailureCallback& onFailure) {
    Start<"IdentityToSessionMigration_RestoreMigratableIdentity">(onSuccess, onFailure);
  }
  void LoginMigratableIdentity(const NetworkCredentials& credentials, const SuccessCallback& onSuccess,
                               const FailureCallback& onFailure) {
    Start<Rethrows("IdentityToSessionMigration_LoginMigratableIdentity")>(credentials, onSuccess, onFailure);
  }
};

}  // namespace talvora::Zumbra
