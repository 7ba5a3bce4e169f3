/*
 * Declares a session, which is both a service that raises events and the identity that other
 * services act for. Its refresh token decides how it gets new access tokens: a session that has
 * one issues them itself, and one without asks the game.
 */
#pragma once

#include <variant>

#include "peers/cloud/library/identity/Player.hpp"

namespace localcloud {

struct Parameters {
  std::string serverUrl, clientId, clientVersion, clientSecret, locale, distributionChannel, definition, buildId;
};

struct AccessToken {
  std::string text;
  // A point in time on the scale of TheCloud().Now(), not a duration.
  std::int64_t expires = 0;
};

class Session : public Service, public Identity {
 public:
  // The failure callbacks receive these numbers, so the gap matters: NetworkFailure is 4 and
  // AlreadyInitialized is 5.
  enum Error { InvalidParameters, PlayerNotFound, NetworkFailure = 4, AlreadyInitialized };

  explicit Session(Parameters parameters);

  Parameters parameters;
  Variants profile;
  std::string refreshToken;
  AccessToken accessToken;
  const std::uint64_t number;

  // Sets the callbacks of `session`, of all sessions without callbacks, and of all future sessions.
  static void ConnectAll(Session* session, std::vector<Fn> slots);
  static std::vector<Fn> lastSlots;

  void RegisterPlayer(Context onSuccess, Context onFailure);
  void Login(const Credentials& credentials, Context onSuccess, Context onFailure);
  void RestoreLast(Context onSuccess, Context onFailure);
  void Restore(const Text& token, Context onSuccess, Context onFailure);
  void Attach(Context askForToken, Context onFailure);
  void SignInAs(const std::string& accountId);

  bool Authorize() override;
  const AccessToken& CurrentAccessToken();
  void UpdateAccessToken(Context onSuccess, Context onFailure);
  void FindPlayers(Int idType, const Texts& ids, Context onSuccess, Context onFailure);
  std::string EncodedAppEnv() const;
  Player* CurrentPlayer();

  // The result shares ownership with the session's existing shared pointers but points to its
  // Identity part. The session must already be owned by a shared pointer.
  SharedIdentity Share() { return SharedIdentity(shared_from_this(), this); }

 private:
  enum Slot { Failure, PlayersFound, NewSession, TokenUpdated, TokenRequested };

  // `find` returns the account or an error.
  void SignIn(Context onSuccess, Context onFailure, std::function<std::variant<std::string, Error>()> find);
  bool RenewAccessToken();

  Context askForToken_ = 0;
  std::shared_ptr<Player> player_;
};

}  // namespace localcloud
