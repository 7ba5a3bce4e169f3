#include "client/sdk/cloud/identity/Session.hpp"

#include "client/sdk/cloud/identity/Player.hpp"

namespace talvora::Zumbra {

template <Name N, class R, class... A>
typename Marshaller<R>::Result Session::Call(const A&... arguments) const {
  return CallNative<N, R>(session_.RequireCPtr(), arguments...);
}

template <Name N, class... A>
void Session::Start(const A&... arguments) {
  CallWithHandlers<void>(BindingOf<N>, session_.RequireCPtr(), contexts_, arguments...);
}

Session::Session(const IdentitySessionParameters& parameters) : Session(CallNative<"new_Session", Handle>(parameters)) {
  SWIGPendingException::ThrowIfPending();
  Slots::SwigDirectorConnect<"Session">(CPtr());
}

Session::Session(Handle cPtr) : Session(SwigTools::MakeSessionSharedPtr(cPtr).value_or(SessionSharedPtr())) {}

Session::Session(SessionSharedPtr sessionPtr)
    : IdentitySessionBase(SwigTools::DowncastSessionSharedPtr(sessionPtr).value_or(IdentitySessionBaseSharedPtr()),
                          "Session"),
      sessionSharedPtr(std::move(sessionPtr)),
      session_("Session", nullptr, SwigTools::GetSessionPtr(sessionSharedPtr), false) {}

void Session::Dispose() {
  session_.Dispose();
  contexts_.ReleaseAll();
  IdentitySessionBase::Dispose();
}

bool Session::HasRestorableSession() { return CallNative<"Session_HasRestorableSession", bool>(); }

void Session::RegisterPlayer(const NewSessionSuccessCallback& onSuccess, const FailureCallback& onFailure) {
  Start<"Session_RegisterPlayer">(onSuccess, onFailure);
}

void Session::Login(const NetworkCredentials& credentials, const NewSessionSuccessCallback& onSuccess,
                    const FailureCallback& onFailure) {
  Start<Rethrows("Session_Login")>(credentials, onSuccess, onFailure);
}

void Session::Restore(const NewSessionSuccessCallback& onSuccess, const FailureCallback& onFailure) {
  Start<"Session_Restore_0">(onSuccess, onFailure);
}

void Session::Restore(const Text& refreshToken, const NewSessionSuccessCallback& onSuccess,
                      const FailureCallback& onFailure) {
  Start<Rethrows("Session_Restore_1")>(refreshToken, onSuccess, onFailure);
}

void Session::Attach(const AttachedTokenUpdateRequestedCallback& onAttachedTokenUpdateRequested,
                     const FailureCallback& onFailure) {
  Start<"Session_Attach">(onAttachedTokenUpdateRequested, onFailure);
}

Player Session::GetCurrentPlayer() const { return Player(*this, Call<"Session_GetCurrentPlayer", Handle>(), false); }

void Session::FindPlayers(IdType type, const Texts& ids, const FindPlayersSuccessCallback& onSuccess,
                          const FailureCallback& onFailure) {
  Start<Rethrows("Session_FindPlayers")>(type, ids, onSuccess, onFailure);
}

void Session::UpdateAccessToken(const UpdateAccessTokenCallback& onSuccess, const FailureCallback& onFailure) {
  Start<"Session_UpdateAccessToken_0">(onSuccess, onFailure);
}

void Session::UpdateAccessToken() { Call<"Session_UpdateAccessToken_1">(); }
Text Session::GetRefreshToken() const { return Call<"Session_GetRefreshToken", Text>(); }
AccessToken Session::GetAccessToken() const { return Call<"Session_GetAccessToken", AccessToken>(); }
Text Session::GetEncodedAppEnv() const { return Call<"Session_GetEncodedAppEnv", Text>(); }
std::uint64_t Session::GetSessionId() const { return Call<"Session_GetSessionId", std::uint64_t>(); }
Text Session::GetAccountId() const { return Call<"Session_GetAccountId", Text>(); }
Text Session::GetSharedAccountId() const { return Call<"Session_GetSharedAccountId", Text>(); }
Text Session::GetAccessTokenString() const { return Call<"Session_GetAccessTokenString", Text>(); }

IdentitySessionParameters Session::GetParams() const {
  const auto view = Call<"Session_GetParams", View<IdentitySessionParameters>>();
  return IdentitySessionParameters(view);
}

}  // namespace talvora::Zumbra
