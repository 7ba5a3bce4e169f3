/*
 * Offers a one-time move from a sample identity to a new session. CanMigrate tells whether the
 * move is still open, Migrate checks the given credentials against the sample, and CreateSession
 * builds a signed-in session and marks the store, which closes the move for later calls.
 */
#include "peers/cloud/library/identity/Session.hpp"

namespace localcloud {

// Simulates the SDK's earlier account system. It contains a single account, which can be migrated once.
class Migration : public Service {
  enum Slot { Failure, Success };

 public:
  explicit Migration(Parameters parameters) : parameters_(std::move(parameters)) {}

  static Credentials MigratableCredentials() { return {Dummy, TheCloud().samples.migratableIdentity}; }
  static bool CanMigrate() { return MigratableCredentials().IsWellFormed() && !TheCloud().store.identityMigrated; }

  void Migrate(const Credentials& credentials, Context onSuccess, Context onFailure) {
    Request([=, this] { Raise(Failure, onFailure, Session::NetworkFailure); },
            [=, this] {
              // CanMigrate is checked again when the request runs, because another request may
              // have used up the migration since this one was made.
              if (!CanMigrate() || credentials.provider != Dummy || credentials.text != MigratableCredentials().text) {
                return Raise(Failure, onFailure, Session::PlayerNotFound);
              }
              Raise(Success, onSuccess, CreateSession());
            });
  }

 private:
  SharedIdentity CreateSession() const {
    Cloud& cloud = TheCloud();
    const auto session = std::make_shared<Session>(parameters_);
    // The session is created without NewService, so it has to be registered here.
    cloud.Register(session);
    // SignInAs sets the session's account and creates its record, so it must run before the lines
    // below look up that record. It doesn't check the client id and secret as Session::SignIn
    // does.
    session->SignInAs(cloud.NewId("player"));
    Account& account = cloud.store.accounts[session->account];
    account.migrated = cloud.store.identityMigrated = true;
    // Links the old identity to the new account, so that a later Session::Login with the same
    // credentials finds it.
    account.links[Dummy] = MigratableCredentials().AsLink();
    return session;
  }

  Parameters parameters_;
};

// clang-format off
ENTRY(Migration*, new_IdentityToSessionMigration, (Parameters* parameters), NewService<Migration>(At(parameters)))
DELETER(delete_IdentityToSessionMigration)
ENTRY(void, IdentityToSessionMigration_director_connect, (Service* self, Fn a, Fn b), Connect(self, {a, b}))
ENTRY(Bool, IdentityToSessionMigration_HasMigratableIdentity, (), Migration::CanMigrate())
ENTRY(void, IdentityToSessionMigration_RestoreMigratableIdentity, (Migration* self, Context ok, Context failed),
      At(self).Migrate(Migration::MigratableCredentials(), ok, failed))
ENTRY(void, IdentityToSessionMigration_LoginMigratableIdentity,
      (Migration* self, Credentials* credentials, Context ok, Context failed),
      At(self).Migrate(At(credentials), ok, failed))
// clang-format on

}  // namespace localcloud
