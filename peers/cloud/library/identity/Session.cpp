/*
 * Signs sessions in, keeps their access tokens valid and lets them look up other players.
 * RegisterPlayer, Login, RestoreLast and Restore differ only in how they find an account; SignIn
 * does the shared checks and SignInAs makes the result permanent. Attach is the other way in: the
 * session has no refresh token and asks the game for an access token instead. RenewAccessToken
 * handles both kinds, and Authorize calls it when the current token has no valid grant. Accounts,
 * grants and the last restorable account are shared by all sessions through the store and the
 * cloud.
 */
#include "peers/cloud/library/identity/Session.hpp"

#include "peers/cloud/library/core/Digests.hpp"
#include "peers/cloud/library/core/Json.hpp"

namespace localcloud {

namespace {

// TimeAfter turns this duration into a point in time, which is later compared with Now().
constexpr std::uint64_t AccessTokenSeconds = 3600;

using Found = std::variant<std::string, Session::Error>;

// Returns the id unchanged if it has a record. Otherwise SignIn gets an error, and SignInAs
// doesn't create an account for an unknown id.
Found FindAccount(const std::string& account) {
  if (TheCloud().store.accounts.contains(account)) return account;
  return Session::PlayerNotFound;
}

// The reference must hold a Session: casting to a reference type throws std::bad_cast for any
// other identity.
Session& SessionOf(SharedIdentity* reference) { return dynamic_cast<Session&>(*IdentityOf(reference)); }

// Takes ownership of the session and returns a reference to it. Application_Destroy frees the reference, because the
// caller never does.
SharedIdentity* KeepUntilDestroy(Session* session) {
  // Share the session before Delete gives up the caller's hold on it, or it could be gone already.
  // A null session gives a reference that holds nothing.
  const auto reference = std::make_shared<SharedIdentity>(session ? session->Share() : nullptr);
  TheCloud().keptUntilDestroy.push_back(reference);
  Delete(session);
  return reference.get();
}

void FreeReference(SharedIdentity* reference) {
  std::erase_if(TheCloud().keptUntilDestroy, [&](const auto& kept) { return kept.get() == reference; });
  Delete(reference);
}

// Both a null reference and a reference that holds nothing give null, so SessionOf is called only
// with an identity to cast.
Session* SessionOrNull(SharedIdentity* reference) { return reference && *reference ? &SessionOf(reference) : nullptr; }

// Merges the fields into the profile: existing keys are overwritten and all others stay.
void SetProfileFields(Session& session, const Variants& fields) {
  for (const auto& [key, value] : fields) session.profile[key] = value;
}

}  // namespace

// Remembers the latest callbacks for sessions that the game doesn't connect itself, such as the
// one that Migration creates.
std::vector<Fn> Session::lastSlots;

// The counter is in the store and is raised before use: if it is 7, this session gets 8 and the
// store keeps 8. In the body, `parameters` would mean the argument, which has been moved from.
Session::Session(Parameters parameters) : parameters(std::move(parameters)), number(++TheCloud().store.lastNumber) {
  slots = lastSlots;
}

void Session::ConnectAll(Session* session, std::vector<Fn> slots) {
  lastSlots = slots;
  for (const auto& each : TheCloud().All<Session>()) {
    // Sessions that already have callbacks keep them.
    if (each->slots.empty()) each->slots = slots;
  }
  // Must come last, because it moves `slots` away, and the loop still copies from it.
  Connect(session, std::move(slots));
}

void Session::SignIn(Context onSuccess, Context onFailure, std::function<Found()> find) {
  Request([=, this] { Raise(Failure, onFailure, NetworkFailure); },
          [=, this] {
            // A session signs in at most once. To change the account, the game needs a new
            // session.
            if (!account.empty()) return Raise(Failure, onFailure, AlreadyInitialized);
            if (parameters.clientId.empty() || parameters.clientSecret.empty()) {
              return Raise(Failure, onFailure, InvalidParameters);
            }
            // Search only after the checks above, because `find` can have effects: RegisterPlayer
            // uses up an id and Restore sets the refresh token.
            const Found found = find();
            if (const Error* error = std::get_if<Error>(&found)) return Raise(Failure, onFailure, *error);
            // Sign in before raising the event, so that the callback already sees the account and
            // the tokens.
            SignInAs(std::get<std::string>(found));
            Raise(NewSession, onSuccess);
          });
}

void Session::SignInAs(const std::string& accountId) {
  Cloud& cloud = TheCloud();
  // Whichever session signs in last decides what RestoreLast finds.
  account = cloud.store.restorableAccount = accountId;
  // Restore has already set the token that the game passed in, and that one is kept. In the other
  // cases the session gets a new one.
  if (refreshToken.empty()) refreshToken = RandomToken();
  // The subscript creates the record of a newly registered player. The account stores only the
  // digest of the token. Earlier digests stay, so older refresh tokens of this account still work.
  cloud.store.accounts[account].refreshTokenDigests.insert(Digest(refreshToken));
  // Needs both the account and the refresh token from above: without the token, it would ask the
  // game for an access token.
  RenewAccessToken();
  cloud.Log("session " + account);
}

// The new id has no record yet; SignInAs creates it. That is why this search, unlike the others,
// can't fail.
void Session::RegisterPlayer(Context onSuccess, Context onFailure) {
  SignIn(onSuccess, onFailure, [] { return TheCloud().NewId("player"); });
}

void Session::Login(const Credentials& credentials, Context onSuccess, Context onFailure) {
  SignIn(onSuccess, onFailure, [=]() -> Found {
    if (!credentials.IsWellFormed()) return InvalidParameters;
    const Link link = credentials.AsLink();
    std::string linked = FindLinkedAccount(credentials.provider, link.id);
    if (linked.empty()) return PlayerNotFound;
    // The id was found but the rest of the text may differ. If "ann:1" is linked, "ann:2" finds
    // the account and fails here with InvalidParameters, while "bob:1" fails above with
    // PlayerNotFound. The subscripts create nothing, because FindLinkedAccount has just found this
    // link.
    if (TheCloud().store.accounts[linked].links[credentials.provider].proof != link.proof) return InvalidParameters;
    return linked;
  });
}

// Depends on the store and not on this session. After RemoveSessionRefreshToken has cleared the
// stored id, there is no last account to find.
void Session::RestoreLast(Context onSuccess, Context onFailure) {
  SignIn(onSuccess, onFailure, [] { return FindAccount(TheCloud().store.restorableAccount); });
}

void Session::Restore(const Text& token, Context onSuccess, Context onFailure) {
  SignIn(onSuccess, onFailure, [=, this]() -> Found {
    // The accounts contain only digests, so the token has to be digested before it can be
    // compared.
    const std::string digest = Digest(token);
    for (const auto& [id, record] : TheCloud().store.accounts) {
      if (!record.refreshTokenDigests.contains(digest)) continue;
      // Set this before SignInAs runs, which would otherwise create a new token.
      refreshToken = token;
      return id;
    }
    return PlayerNotFound;
  });
}

void Session::Attach(Context askForToken, Context onFailure) {
  // Kept beyond this request, because each later renewal of an attached session asks the game
  // again.
  askForToken_ = askForToken;
  Request([=, this] { Raise(Failure, onFailure, NetworkFailure); },
          [=, this] {
            // A session with a refresh token renews its access by itself, so it can't be attached
            // as well.
            if (!refreshToken.empty()) return Raise(Failure, onFailure, AlreadyInitialized);
            // Success raises no event. The session then has an account and an access token, but
            // its refresh token stays empty.
            if (!RenewAccessToken()) Raise(Failure, onFailure, InvalidParameters);
          });
}

// Replaces the access token and returns whether that worked. A session that signed in issues its
// own token, and an attached session takes one from the game. On failure, the account and the old
// token stay unchanged.
bool Session::RenewAccessToken() {
  Cloud& cloud = TheCloud();
  if (!refreshToken.empty()) {
    accessToken = {RandomToken(), cloud.TimeAfter(AccessTokenSeconds)};
    // The grant records which account the token belongs to. This lets another session attach with
    // the token and learn its account.
    cloud.grants[accessToken.text] = {account, accessToken.expires};
    return true;
  }
  // The callback returns memory that must be released with free, which the pointer does on every
  // path out of this method.
  const std::unique_ptr<char, void (*)(void*)> offered(Raise<char*>(TokenRequested, askForToken_), std::free);
  const Grant* grant = offered ? Lookup(cloud.grants, offered.get()) : nullptr;
  // A token that expires exactly now is already too old. The first token decides the account of an
  // attached session, and later ones must belong to the same account.
  if (!grant || grant->expires <= cloud.Now() || (!account.empty() && grant->account != account)) return false;
  account = grant->account;
  // Takes over the remaining lifetime: a token with ten minutes left isn't extended to a full
  // hour.
  accessToken = {offered.get(), grant->expires};
  return true;
}

// Tells whether the session may act for its account, and renews the access token if needed. The
// account needs a record, so a session that hasn't signed in is refused without asking the game
// for a token.
bool Session::Authorize() {
  if (!TheCloud().store.accounts.contains(account)) return false;
  const Grant* grant = Lookup(TheCloud().grants, accessToken.text);
  // The stored grant decides, not the expiry time in the session's own copy. Renewal is tried only
  // if the grant is missing or has expired.
  return (grant && grant->expires > TheCloud().Now()) || RenewAccessToken();
}

const AccessToken& Session::CurrentAccessToken() {
  // The result is ignored on purpose of returning something in any case: if renewal fails, the
  // caller gets the old token, which may be empty or expired.
  Authorize();
  return accessToken;
}

void Session::UpdateAccessToken(Context onSuccess, Context onFailure) {
  Request([=, this] { Raise(Failure, onFailure, NetworkFailure); },
          [=, this] {
            // Renews even if the current token is still valid. A session without an account must
            // use Attach or one of the sign-in methods first.
            if (account.empty() || !RenewAccessToken()) return Raise(Failure, onFailure, InvalidParameters);
            Raise(TokenUpdated, onSuccess, accessToken);
          });
}

void Session::FindPlayers(Int idType, const Texts& ids, Context onSuccess, Context onFailure) {
  // Maps types of ids to providers. Type 0 means the cloud's own ids.
  static const std::map<Int, Int> providerOf{{1, Facebook}, {2, GameCenter}, {3, Dummy}};
  Request([=, this] { Raise(Failure, onFailure, NetworkFailure); },
          [=, this] {
            const Int* provider = Lookup(providerOf, idType);
            // Type 0 has no provider but is valid, so it must be told apart from unknown types:
            // type 4 also gives a null provider and is refused.
            if (!Authorize() || (idType != 0 && !provider)) return Raise(Failure, onFailure, InvalidParameters);
            std::map<std::string, OtherPlayer> found;
            for (const std::string& id : ids) {
              const std::string other = provider ? FindLinkedAccount(*provider, id) : id;
              if (const Account* record = Lookup(TheCloud().store.accounts, other)) {
                // The key is the id that was asked for, not the account's id. If the provider's id
                // "42" is linked to account "A", the entry is "42" with the id "A". Ids without an
                // account are left out, and repeated ids give one entry. Only the shared part of
                // the data is passed on.
                found[id] = {other, {record->data.shared}};
              }
            }
            Raise(PlayersFound, onSuccess, found);
          });
}

std::string Session::EncodedAppEnv() const {
  return EncodeBase64(ToJson(TextMap{{"clientId", parameters.clientId},
                                     {"clientVersion", parameters.clientVersion},
                                     {"channel", parameters.distributionChannel},
                                     {"server", parameters.serverUrl}}));
}

// Creates the player on first use and returns the same one afterwards. The session owns it, so the
// pointer is valid only as long as the session lives.
Player* Session::CurrentPlayer() {
  // Give the player a pointer that doesn't own the session, because the session owns the player.
  if (!player_) player_ = std::make_shared<Player>(SharedIdentity(SharedIdentity(), this));
  return player_.get();
}

// clang-format off
ENTRY(Parameters*, new_IdentitySessionParameters, (), New<Parameters>())
DELETER(delete_IdentitySessionParameters)
TEXT_FIELD(IdentitySessionParameters_ServerUrl, Parameters, serverUrl)
TEXT_FIELD(IdentitySessionParameters_ClientId, Parameters, clientId)
TEXT_FIELD(IdentitySessionParameters_ClientVersion, Parameters, clientVersion)
TEXT_FIELD(IdentitySessionParameters_ClientSecret, Parameters, clientSecret)
TEXT_FIELD(IdentitySessionParameters_Locale, Parameters, locale)
TEXT_FIELD(IdentitySessionParameters_DistributionChannel, Parameters, distributionChannel)
TEXT_FIELD(IdentitySessionParameters_Definition, Parameters, definition)
TEXT_FIELD(IdentitySessionParameters_BuildId, Parameters, buildId)

ENTRY(AccessToken*, new_AccessToken_0, (Chars text, std::int64_t expires), NewCopy(AccessToken{Text(text), expires}))
COPIER(new_AccessToken_1, AccessToken)
DELETER(delete_AccessToken)
TEXT_GETTER(AccessToken_GetToken, AccessToken, text)
GETTER(Bool, AccessToken_IsExpired, AccessToken, expires <= TheCloud().Now())
ENTRY(std::int64_t, AccessToken_ExpiresInMillis, (AccessToken* self),
      std::max(At(self).expires, TheCloud().Now()) - TheCloud().Now())

// The library's interface has separate smart pointers for a session and for its base class. Both are a SharedIdentity.
ENTRY(SharedIdentity*, SwigTools_MakeSessionSharedPtr, (Session* session), KeepUntilDestroy(session))
ENTRY(SharedIdentity*, SwigTools_MakeIdentitySharedPtr, (Session* session),
      session ? NewCopy(session->Share()) : nullptr)
ENTRY(SharedIdentity*, SwigTools_CopySessionSharedPtr, (SharedIdentity* from), from ? NewCopy(*from) : nullptr)
ENTRY(SharedIdentity*, SwigTools_DowncastSessionSharedPtr, (SharedIdentity* from), from ? NewCopy(*from) : nullptr)
ENTRY(Session*, SwigTools_GetSessionPtr, (SharedIdentity* reference), SessionOrNull(reference))
ENTRY(Session*, SwigTools_GetIdentitySessionBasePtr, (SharedIdentity* reference), SessionOrNull(reference))
ENTRY(void, SwigTools_FreeIdentitySharedPtr, (SharedIdentity* reference), FreeReference(reference))
ENTRY(void, SwigTools_FreeSessionSharedPtr, (SharedIdentity* reference), FreeReference(reference))

TEXT_GETTER(IdentitySessionBase_GetAccountId, Session, account)
TEXT_GETTER(IdentitySessionBase_GetSharedAccountId, Session, account)
TEXT_GETTER(IdentitySessionBase_GetAccessTokenString, Session, CurrentAccessToken().text)
PART_GETTER(IdentitySessionBase_GetParams, Session, parameters)
ENTRY(void, IdentitySessionBase_SetProfileField, (Session* self, Chars key, Variant* value),
      At(self).profile[Text(key)] = At(value))
ENTRY(void, IdentitySessionBase_SetProfileFields, (Session* self, Variants* fields),
      SetProfileFields(At(self), At(fields)))
ENTRY(void, IdentitySessionBase_ClearProfileFields, (Session* self), At(self).profile.clear())
ENTRY(char*, IdentitySessionBase_GetProfileFieldsAsJson, (Session* self), NewText(ToPlainJson(At(self).profile)))

ENTRY(Session*, new_Session, (Parameters* parameters), NewService<Session>(At(parameters)))
ENTRY(void, Session_director_connect, (Session* self, Fn a, Fn b, Fn c, Fn d, Fn e),
      Session::ConnectAll(self, {a, b, c, d, e}))
ENTRY(Bool, Session_HasRestorableSession, (), !TheCloud().store.restorableAccount.empty())
ENTRY(void, RemoveSessionRefreshToken, (), TheCloud().store.restorableAccount.clear(), TheCloud().Save())
ENTRY(void, Session_RegisterPlayer, (Session* self, Context ok, Context failed), At(self).RegisterPlayer(ok, failed))
ENTRY(void, Session_Login, (Session* self, Credentials* credentials, Context ok, Context failed),
      At(self).Login(At(credentials), ok, failed))
ENTRY(void, Session_Restore_0, (Session* self, Context ok, Context failed), At(self).RestoreLast(ok, failed))
ENTRY(void, Session_Restore_1, (Session* self, Chars token, Context ok, Context failed),
      At(self).Restore(token, ok, failed))
ENTRY(void, Session_Attach, (Session* self, Context ask, Context failed), At(self).Attach(ask, failed))
ENTRY(void, Session_FindPlayers, (Session* self, Int type, Texts* ids, Context ok, Context failed),
      At(self).FindPlayers(type, At(ids), ok, failed))
ENTRY(void, Session_UpdateAccessToken_0, (Session* self, Context ok, Context failed),
      At(self).UpdateAccessToken(ok, failed))
ENTRY(void, Session_UpdateAccessToken_1, (Session* self), At(self).UpdateAccessToken(0, 0))
ENTRY(AccessToken*, Session_GetAccessToken, (Session* self), NewCopy(At(self).accessToken))
GETTER(Player*, Session_GetCurrentPlayer, Session, CurrentPlayer())
GETTER(std::uint64_t, Session_GetSessionId, Session, number)
TEXT_GETTER(Session_GetRefreshToken, Session, refreshToken)
TEXT_GETTER(Session_GetAccessTokenString, Session, CurrentAccessToken().text)
TEXT_GETTER(Session_GetEncodedAppEnv, Session, EncodedAppEnv())
TEXT_GETTER(Session_GetAccountId, Session, account)
TEXT_GETTER(Session_GetSharedAccountId, Session, account)
PART_GETTER(Session_GetParams, Session, parameters)
// clang-format on

}  // namespace localcloud
