/*
 * Runs the cloud SDK from start to sign-in and offers its session and event log to the rest of the
 * game. onCreated calls Start, which initializes the library, creates the session and then starts
 * a routine that either restores the stored player or registers a new one. The session's handlers
 * only set flags in a shared Answer; WaitForSignIn polls these once per frame and calls OnSuccess,
 * which saves the token and creates the analytics and the tracker. Meanwhile, onUpdate drives the
 * SDK each frame.
 */
#include "client/sdk/cloud/SDKTest.hpp"

#include <atomic>

#include "client/foundation/GameConst.hpp"
#include "client/sdk/cloud/identity/Module.hpp"
#include "client/sdk/cloud/identity/Player.hpp"
#include "client/sdk/cloud/identity/Session.hpp"
#include "client/sdk/cloud/services/Analytics.hpp"
#include "client/sdk/cloud/services/AppTrack.hpp"
#include "client/sdk/device/DeviceServices.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Log.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/platform/Secrets.hpp"

namespace talvora {
namespace {

constexpr const char* RefreshTokenKey = "RefreshToken";

// Returns an empty string if there is no session or the library fails.
std::string GetSessionText(std::string_view what, Zumbra::Text (Zumbra::Session::*get)() const) {
  std::string text;
  if (const auto* session = SDKTest::SessionOrNull()) runGuarded(what, [&] { text = (session->*get)().value_or(""); });
  return text;
}

// Null until OnSuccess has created the analytics, which is why LogEvent drops earlier events.
Zumbra::Analytics* AnalyticsOrNull() {
  const SDKTest* sdk = SDKTest::FindInstance();
  return sdk ? sdk->m_analytics.get() : nullptr;
}

// Loads the token from the encrypted secrets. Moves it there first if an earlier version stored it in the preferences.
std::optional<std::string> LoadRefreshToken() {
  Secrets& secrets = App::current().secrets();
  Preferences& preferences = App::current().preferences();
  if (const auto plain = preferences.getText(RefreshTokenKey)) {
    // A token that is already in the secrets wins over the one in the preferences.
    if (!secrets.has(RefreshTokenKey)) secrets.setText(RefreshTokenKey, *plain);
    // Removes the old copy only once the secrets are saved. If saving fails, the token stays in
    // the preferences and the next start tries again.
    if (secrets.save()) {
      preferences.remove(RefreshTokenKey);
      preferences.save();
    }
  }
  return secrets.getText(RefreshTokenKey);
}

Zumbra::IdentitySessionParameters MakeSessionParameters() {
  Zumbra::IdentitySessionParameters parameters;
  parameters.SetClientId(GameSettings::Instance().CloudClientId);
  parameters.SetClientSecret(GameSettings::Instance().CloudClientSecret);
  parameters.SetClientVersion("1.0");
  parameters.SetServerUrl(Zumbra::Application::ServerProduction());
  parameters.SetDistributionChannel(GameConst::ProviderGoogle);
  return parameters;
}

}  // namespace

// The progress of a sign-in. Atomic, because the session's handlers may run on any thread.
struct SDKTest::Answer {
  std::atomic<bool> wait = true, success = false;

  // The handlers share ownership of the answer, so it still exists if one of them runs after the
  // waiting routine is gone.
  static auto OnSuccess(std::shared_ptr<Answer> answer) {
    // Sets success before it clears wait. In the opposite order, WaitForSignIn could see the end
    // of the wait, read success as false and skip OnSuccess.
    return [answer] { answer->success = true, answer->wait = false; };
  }
  static auto OnFailure(std::shared_ptr<Answer> answer) {
    // Leaves success false, which is how WaitForSignIn recognizes a failure. The error code is
    // dropped.
    return [answer](Zumbra::Session::ErrorCode) { answer->wait = false; };
  }
};

SDKTest::SDKTest() = default;
SDKTest::~SDKTest() = default;

void SDKTest::LogEvent(const std::string& name) {
  if (auto* analytics = AnalyticsOrNull()) runGuarded(name, [&] { analytics->Log(name); });
}

void SDKTest::LogEvent(const std::string& name, const std::map<std::string, std::string>& parameters) {
  if (auto* analytics = AnalyticsOrNull()) {
    runGuarded(name, [&] { analytics->Log(name, Zumbra::TextMap(parameters.begin(), parameters.end())); });
  }
}

// The session exists as soon as Start has created it, so a non-null result doesn't mean that the
// player is signed in.
Zumbra::Session* SDKTest::SessionOrNull() {
  const SDKTest* sdk = FindInstance();
  return sdk ? sdk->m_session.get() : nullptr;
}

std::string SDKTest::EncodedAppEnv() { return GetSessionText("EncodedAppEnv", &Zumbra::Session::GetEncodedAppEnv); }
std::string SDKTest::AccessToken() { return GetSessionText("AccessToken", &Zumbra::Session::GetAccessTokenString); }

void SDKTest::onCreated() {
  SceneSingleton::onCreated();
  // Checked after the base call, so that an object already destroyed by then doesn't start the
  // SDK. An empty library path leaves the SDK off.
  if (object().isDestroyed() || GameSettings::Instance().CloudLibrary.empty()) return;
  try {
    Start();
  } catch (const Zumbra::Error& error) {
    Log::warning("The cloud SDK didn't start: ", error.ToString());
  }
}

void SDKTest::Start() {
  Zumbra::ZUMBRASDKPINVOKE::SetLibraryPath(GameSettings::Instance().CloudLibrary);
  Zumbra::ZUMBRASDK::Initialize("Halvarn", "Talvora");
  // Set only after Initialize has returned. If that throws, onUpdate leaves the SDK alone.
  isRunning_ = true;
  App::current().pauseChanged.Add(Action<bool>::of<&SDKTest::OnPause>(this));
  Zumbra::Application::EnableInternalLogger();
  m_session = std::make_unique<Zumbra::Session>(MakeSessionParameters());
  const auto stored = LoadRefreshToken();
  // Restoring needs both a stored token and a session that the SDK can restore. If either is
  // missing, a player is registered.
  if (stored && !stored->empty() && Zumbra::Session::HasRestorableSession()) {
    _refreshToken = *stored;
    start(*this, RestorePlayer());
  } else {
    start(*this, RegisterPlayer());
  }
}

void SDKTest::onUpdate() {
  // The first failed update clears the flag, and the SDK isn't updated again.
  if (isRunning_) isRunning_ = runGuarded("The cloud SDK stopped", Zumbra::Application::Update);
}

void SDKTest::OnPause(bool paused) { paused ? Zumbra::Application::Suspend() : Zumbra::Application::Activate(); }

// Not a coroutine itself: the request goes out as soon as this is called, and only the waiting
// happens in the returned routine. RestorePlayer works the same way.
Routine SDKTest::RegisterPlayer() {
  const auto answer = std::make_shared<Answer>();
  m_session->RegisterPlayer(Answer::OnSuccess(answer), Answer::OnFailure(answer));
  return WaitForSignIn(answer);
}

Routine SDKTest::RestorePlayer() {
  const auto answer = std::make_shared<Answer>();
  m_session->Restore(_refreshToken, Answer::OnSuccess(answer), Answer::OnFailure(answer));
  return WaitForSignIn(answer);
}

// If the sign-in fails, the player stays signed out until the next start. Registering a new player instead would
// replace the existing account.
Routine SDKTest::WaitForSignIn(std::shared_ptr<Answer> answer) {
  while (answer->wait) co_await nextFrame();
  // Called from the routine and not from the session's handler, which may run on another thread.
  if (answer->success) OnSuccess();
}

// Saves the refresh token before anything else can fail, because without it, the next start would register another
// account.
void SDKTest::OnSuccess() {
  // An empty token is skipped, so it can't overwrite the stored one.
  if (const std::string token = m_session->GetRefreshToken().value_or(""); !token.empty()) {
    _refreshToken = token;
    App::current().secrets().setText(RefreshTokenKey, token);
    App::current().secrets().save();
  }
  // The checks for null keep the existing objects if a sign-in succeeds again.
  if (!m_analytics) m_analytics = std::make_unique<Zumbra::Analytics>(*m_session);
  if (!m_tracker) {
    Zumbra::AppTrack::Params params;
    params.SetVendor("ComScore");
    m_tracker = std::make_unique<Zumbra::AppTrack>(m_session.get(), &params, true);
  }
}

void SDKTest::OnClickLogout() { KIVOControlManager::Instance().WithdrawAccount(); }

void SDKTest::OnClickGoogleAchievementUI() {
  if (GamesService* games = DeviceServices::Instance().Games.get()) games->ShowAchievementsUI();
}

}  // namespace talvora
