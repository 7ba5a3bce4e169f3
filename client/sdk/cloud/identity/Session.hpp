#pragma once

#include "client/sdk/cloud/binding/Handler.hpp"
#include "client/sdk/cloud/identity/IdentitySessionBase.hpp"

namespace talvora::Zumbra {

class NetworkCredentials;
class OtherPlayer;
class Player;

class AccessToken : public Proxy<"AccessToken", Rethrows("new_AccessToken_1")> {
 public:
  using Proxy::Proxy;
  AccessToken(const Text& accessToken, std::int64_t expiresAtMSecs)
      : Proxy(New<Rethrows("new_AccessToken_0")>(), accessToken, expiresAtMSecs) {}

  Text GetToken() const { return Call<"AccessToken_GetToken", Text>(); }
  bool IsExpired() const { return Call<"AccessToken_IsExpired", bool>(); }
  std::int64_t ExpiresInMillis() const { return Call<"AccessToken_ExpiresInMillis", std::int64_t>(); }
};

// A player's session with the cloud. Call RegisterPlayer, Login, Restore or Attach to sign in.
class Session : public IdentitySessionBase {
 public:
  enum class ErrorCode {
    ErrorInvalidParameters,
    ErrorPlayerNotFound,
    ErrorPlayerDeleted,
    ErrorNotAvailable,
    ErrorNetworkFailure,
    ErrorSessionAlreadyInitialized,
    ErrorBanned,
    ErrorOtherReason
  };
  enum class IdType { PlayerId, FacebookId, GameCenterId, DummyId };

  using FailureCallback = Handler<"Session.FailureCallback", void(ErrorCode), Lifetime::EndsUnlessThrown>;
  using FindPlayersSuccessCallback =
      Handler<"Session.FindPlayersSuccessCallback", void(std::map<Text, OtherPlayer>), Lifetime::EndsUnlessThrown>;
  using NewSessionSuccessCallback = Handler<"Session.NewSessionSuccessCallback", void()>;
  using UpdateAccessTokenCallback =
      Handler<"Session.UpdateAccessTokenCallback", void(AccessToken), Lifetime::EndsUnlessThrown>;
  using AttachedTokenUpdateRequestedCallback =
      Handler<"Session.AttachedTokenUpdateRequestedCallback", Text(), Lifetime::Held>;
  using Slots = Director<FailureCallback, FindPlayersSuccessCallback, NewSessionSuccessCallback,
                         UpdateAccessTokenCallback, AttachedTokenUpdateRequestedCallback>;

  // The first constructor creates a session and registers its callbacks with the library. The others wrap an existing
  // session and register nothing.
  explicit Session(const IdentitySessionParameters& parameters);
  explicit Session(Handle cPtr);
  explicit Session(SessionSharedPtr sessionPtr);
  void Dispose() override;

  static bool HasRestorableSession();
  void RegisterPlayer(const NewSessionSuccessCallback& onSuccess, const FailureCallback& onFailure);
  void Login(const NetworkCredentials& credentials, const NewSessionSuccessCallback& onSuccess,
             const FailureCallback& onFailure);
  void Restore(const NewSessionSuccessCallback& onSuccess, const FailureCallback& onFailure);
  void Restore(const Text& refreshToken, const NewSessionSuccessCallback& onSuccess, const FailureCallback& onFailure);
  // Signs in with access tokens that the game provides. `onAttachedTokenUpdateRequested` must return a new token
  // whenever the session needs one.
  void Attach(const AttachedTokenUpdateRequestedCallback& onAttachedTokenUpdateRequested,
              const FailureCallback& onFailure);

  Player GetCurrentPlayer() const;  // keeps the native session alive
  void FindPlayers(IdType type, const Texts& ids, const FindPlayersSuccessCallback& onSuccess,
                   const FailureCallback& onFailure);

  Text GetRefreshToken() const;
  AccessToken GetAccessToken() const;
  void UpdateAccessToken(const UpdateAccessTokenCallback& onSuccess, const FailureCallback& onFailure);
  void UpdateAccessToken();
  Text GetEncodedAppEnv() const;
  std::uint64_t GetSessionId() const;

  Text GetAccountId() const override;
  Text GetSharedAccountId() const override;
  Text GetAccessTokenString() const override;
  IdentitySessionParameters GetParams() const override;  // a copy, which can outlive the session

  Handle CPtr() const { return session_.CPtr(); }
  const SessionSharedPtr& SharedPtr() const { return sessionSharedPtr; }
  std::vector<Context> PendingCallbacks() const { return contexts_.PendingCallbacks(); }

 private:
  template <Name N, class R = void, class... A>
  typename Marshaller<R>::Result Call(const A&... arguments) const;
  template <Name N, class... A>
  void Start(const A&... arguments);

  SessionSharedPtr sessionSharedPtr;
  NativeObject session_;
  Contexts contexts_;
};

}  // namespace talvora::Zumbra
