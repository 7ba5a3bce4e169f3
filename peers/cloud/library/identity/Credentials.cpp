/*
 * Builds the logins for the different networks as a provider number plus one text, and reduces
 * that text to a link made of an id and a proof. The id says whose login it is, and the proof is a
 * digest of the whole text that shows whether the rest matches too. Session::Login and
 * Player::AddNetwork first call AsLink and then pass the id to FindLinkedAccount, which searches
 * the stored accounts.
 */
#include "peers/cloud/library/identity/Credentials.hpp"

#include "peers/cloud/library/core/Digests.hpp"

namespace localcloud {

namespace {

constexpr std::size_t DerivedIdLength = 16;

Credentials* NewCredentials(Int provider, std::string text) { return NewCopy(Credentials{provider, std::move(text)}); }

// The names are indexed by the values of Provider, so both lists must keep the same order. For
// example, Dummy is 2 and gives "dummy". A number outside the list gives an empty name.
std::string NetworkName(Int provider) {
  static const Texts names{"facebook", "gamecenter", "dummy", "morvale", "google"};
  return provider >= 0 && provider < std::ssize(names) ? names[provider] : "";
}

// Only stores a hash of the password.
Credentials* NewAccountCredentials(const Text& email, const Text& password) {
  // The other builders accept empty text, which IsWellFormed rejects later. Here the check must
  // come first, because the joined text always contains a colon and would never look empty.
  if (email.empty() || password.empty())
    throw Refusal(Refusal::Argument, "An email address and a password are required.", "email");
  return NewCredentials(MorvaleAccount, email + ":" + HashPassword(password, email));
}

}  // namespace

// Needs no input from a player: each successful request delivers the same credentials, whose link
// has the id "local-player".
class GameCenterBuilder : public Service {
  enum Slot { Success, Failure };

 public:
  void Authenticate(Context onSuccess, Context onFailure) {
    Request([=, this] { Raise(Failure, onFailure, "The game service can't be reached."); },
            [=, this] { Raise(Success, onSuccess, Credentials{GameCenter, "local-player:local-bundle"}); });
  }
};

// The proof covers the whole text, so credentials with the same id but a different rest give the
// same id and another proof.
Link Credentials::AsLink() const {
  const std::string proof = Digest(text);
  if (provider == Dummy) return {text, proof};
  const std::size_t colon = text.find(':');
  // "ann:1" gives the id "ann". A text without a colon, such as a bare token, gets the start of
  // its digest as its id, so the same token leads to the same id again.
  return {colon == std::string::npos ? proof.substr(0, DerivedIdLength) : text.substr(0, colon), proof};
}

std::string FindLinkedAccount(Int provider, const std::string& id) {
  for (const auto& [accountId, account] : TheCloud().store.accounts) {
    const Link* link = Lookup(account.links, provider);
    // The id alone decides here. Callers that need to know whether the login is right must compare
    // the proof themselves, as Session::Login does.
    if (link && link->id == id) return accountId;
  }
  return {};
}

// clang-format off
ENTRY(Credentials*, new_NetworkCredentials_0, (Int provider, Chars text), NewCredentials(provider, Text(text)))
COPIER(new_NetworkCredentials_1, Credentials)
DELETER(delete_NetworkCredentials)
GETTER(Int, NetworkCredentials_GetNetworkProvider, Credentials, provider)
ENTRY(char*, NetworkCredentials_GetNetworkName, (Credentials* self), NewText(NetworkName(At(self).provider)))
TEXT_GETTER(NetworkCredentials_GetCredentials, Credentials, text)

ENTRY(Credentials*, DummyNetworkCredentialsBuilder_Create, (Chars id), NewCredentials(Dummy, Text(id)))
ENTRY(Credentials*, FacebookNetworkCredentialsBuilder_Create, (Chars token), NewCredentials(Facebook, Text(token)))
ENTRY(Credentials*, MorvaleAccountNetworkCredentialsBuilder_Create, (Chars email, Chars password),
      NewAccountCredentials(email, password))
ENTRY(Credentials*, GoogleNetworkCredentialsBuilder_Create_0, (Chars, Chars, Chars code, Chars),
      NewCredentials(Google, Text(code)))
ENTRY(Credentials*, GoogleNetworkCredentialsBuilder_Create_1, (Chars, Chars token), NewCredentials(Google, Text(token)))
ENTRY(Credentials*, GameCenterNetworkCredentialsBuilder_Create,
      (Chars player, Chars bundle, Chars, Chars, Chars, std::uint64_t),
      NewCredentials(GameCenter, Text(player) + ":" + Text(bundle)))
DELETER(delete_DummyNetworkCredentialsBuilder)
DELETER(delete_FacebookNetworkCredentialsBuilder)
DELETER(delete_MorvaleAccountNetworkCredentialsBuilder)
DELETER(delete_GoogleNetworkCredentialsBuilder)

ENTRY(void*, new_GameCenterNetworkCredentialsBuilder, (), NewService<GameCenterBuilder>())
DELETER(delete_GameCenterNetworkCredentialsBuilder)
ENTRY(void, GameCenterNetworkCredentialsBuilder_director_connect, (Service* self, Fn a, Fn b), Connect(self, {a, b}))
ENTRY(void, GameCenterNetworkCredentialsBuilder_Authenticate, (GameCenterBuilder* self, Context ok, Context failed),
      At(self).Authenticate(ok, failed))
// clang-format on

}  // namespace localcloud
