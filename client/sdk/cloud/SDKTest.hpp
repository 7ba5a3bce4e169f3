#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

namespace Zumbra {
class Analytics;
class AppTrack;
class Session;
}  // namespace Zumbra

// Starts the partner's cloud SDK, signs the player in and updates the SDK every frame. If the library is missing or the
// sign-in fails, the game runs without statistics and ads.
class SDKTest : public SceneSingleton<SDKTest> {
 public:
  // The static functions can be called at any time and never start the SDK. LogEvent drops events until the player is
  // signed in.
  static void LogEvent(const std::string& name);
  static void LogEvent(const std::string& name, const std::map<std::string, std::string>& parameters);
  static std::string EncodedAppEnv();
  static std::string AccessToken();
  static Zumbra::Session* SessionOrNull();

  SDKTest();
  ~SDKTest() override;

  std::unique_ptr<Zumbra::Session> m_session;
  // Null until the player is signed in.
  std::unique_ptr<Zumbra::Analytics> m_analytics;
  std::unique_ptr<Zumbra::AppTrack> m_tracker;
  Signal<> OnChageState;  // never fired

  // Deletes the platform account without asking for confirmation, so don't connect a button to it.
  void OnClickLogout();
  void OnClickGoogleAchievementUI();

  void onCreated() override;
  void onUpdate() override;

 private:
  struct Answer;

  void Start();
  void OnPause(bool paused);
  Routine RegisterPlayer();
  Routine RestorePlayer();
  Routine WaitForSignIn(std::shared_ptr<Answer> answer);
  void OnSuccess();

  bool isRunning_ = false;
  std::string _refreshToken;

  DESCRIBE(OPERATIONS(OnClickLogout, OnClickGoogleAchievementUI))
};

}  // namespace talvora
