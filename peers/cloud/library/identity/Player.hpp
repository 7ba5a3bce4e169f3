/*
 * Declares the player's view of an account, which reads directly from the store but changes it
 * through requests that end in a callback.
 */
#pragma once

#include "peers/cloud/library/identity/Credentials.hpp"

namespace localcloud {

class Player : public Service {
 public:
  using Service::Service;

  const std::string& Id() const { return MyAccountId(); }
  // Returns an empty account until the player is signed in.
  const Account& GetAccount() const;
  const TextsByNumber& Networks();
  // The copy uses the same identity and thus the same account.
  Player* Copy() const { return NewService<Player>(identity_); }

  void AddNetwork(const Credentials& credentials, Context onSuccess, Context onFailure);
  void RemoveNetwork(Int provider, Context onSuccess, Context onFailure);
  void SetData(const PlayerData& data, Context onSuccess, Context onFailure);

 private:
  enum Slot { Failure, Success };
  enum Error { InvalidParameters, Conflict, DuplicateNetwork, NetworkFailure };

  void Change(Context onSuccess, Context onFailure, std::function<std::optional<Error>()> change);

  // Holds the result of Networks(), which returns a reference to it.
  TextsByNumber networks_;
};

}  // namespace localcloud
