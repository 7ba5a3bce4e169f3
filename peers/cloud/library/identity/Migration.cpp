#include "peers/cloud/library/identity/Session.hpp"

namespace localcloud {

// Simulates an earlier account system with a single identity, which comes from the samples. It can be migrated once.
class Migration : public Service {
  enum Slot { Failure, Success };

 public:
  explicit Migration(Parameters parameters) : parameters_(std::move(parameters)) {}

  static Credentials Waiting() { return {Dummy, TheCloud().samples.migratableIdentity}; }
  static bool IsWaiting() { return Waiting().IsWellFormed() && !TheCloud().store.identityMigrated; }

  void Migrate(const Credentials& credentials, Context onSuccess, Context onFailure) {
    Request([=, this] { Raise(Failure, onFailure, Session::NetworkFailure); },
            [=, this] {
              if (!IsWaiting() || credentials.provider != Dummy || credentials.text != Waiting().text) {
                return Raise(Failure, onFailure, Session::PlayerNotFound);
              }
              Raise(Success, onSuccess, TakeOver());
            });
  }

 private:
  SharedIdentity TakeOver() const {
    Cloud& cloud = TheCloud();
    const auto session = std::make_shared<Session>(parameters_);
    cloud.Enlist(session);
    session->StandFor(cloud.NewId("player"));
    Account& account = cloud.store.accounts[session->account];
    account.migrated = cloud.store.identityMigrated = true;
    account.links[Dummy] = Waiting().AsLink();
    return session;
  }

  Parameters parameters_;
};

// clang-format off
ENTRY(Migration*, new_IdentityToSessionMigration, (Parameters* parameters), NewService<Migration>(At(parameters)))
DELETER(delete_IdentityToSessionMigration)
ENTRY(void, IdentityToSessionMigration_director_connect, (Service* self, Fn a, Fn b), Connect(self, {a, b}))
ENTRY(Bool, IdentityToSessionMigration_HasMigratableIdentity, (), Migration::IsWaiting())
ENTRY(void, IdentityToSessionMigration_RestoreMigratableIdentity, (Migration* self, Context ok, Context failed),
      At(self).Migrate(Migration::Waiting(), ok, failed))
ENTRY(void, IdentityToSessionMigration_LoginMigratableIdentity,
      (Migration* self, Credentials* credentials, Context ok, Context failed),
      At(self).Migrate(At(credentials), ok, failed))
// clang-format on

}  // namespace localcloud
