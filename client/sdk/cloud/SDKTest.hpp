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

// Starts the partner's cloud SDK with the game, signs the player in there and keeps it running. The game plays on
// without it: where the library is missing or the sign-in fails, there are no statistics and no ads.
class SDKTest : public SceneSingleton<SDKTest> {
 public:
  // What the game needs of it. These are safe at any time, and never start the SDK.
  // An event is dropped unless the session stands.
  static void LogEvent(const std::string& name);
  static void LogEvent(const std::string& name, const std::map<std::string, std::string>& parameters);
  static std::string EncodedAppEnv();
  static std::string AccessToken();
  static Zumbra::Session* SessionOrNone();

  SDKTest();
  ~SDKTest() override;

  std::unique_ptr<Zumbra::Session> m_session;
  // Null until the session stands.
  std::unique_ptr<Zumbra::Analytics> m_analytics;
  std::unique_ptr<Zumbra::AppTrack> m_tracker;
  Signal<> OnChageState;  // never raised

  // Withdraws the platform account without a question: no button is to call it.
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
  Routine Await(std::shared_ptr<Answer> answer);
  void OnSuccess();

  bool isRunning_ = false;
  std::string _refreshToken;

  DESCRIBE(OPERATIONS(OnClickLogout, OnClickGoogleAchievementUI))
};

}  // namespace talvora
