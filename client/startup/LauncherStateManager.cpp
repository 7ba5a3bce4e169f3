/*
 * Runs the launcher as a chain of states, from the splash screen through permissions, the games
 * service and the terms to signing in and playing. onStart prepares the platform, the language and
 * the sound, and enters the first state. A state that has finished calls NextState, which starts
 * the following one as a routine inside CatchErrors, so an exception leads to an error popup. The
 * order of the State enum is the order of the steps, because NextState counts currentState_ up by
 * one. entry_ changes whenever a state is entered or the game stops, which tells one visit to a
 * state from another.
 */
#include "client/startup/LauncherStateManager.hpp"

#include "client/foundation/GameConst.hpp"
#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextImageManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/sdk/device/DeviceServices.hpp"
#include "client/sdk/device/OutsideServices.hpp"
#include "client/sdk/platform/core/KIVOCore.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/telemetry/TelemetrySettings.hpp"
#include "client/telemetry/logs/Skelda.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/tutorial/EventActionManager.hpp"
#include "client/ui/account/UIPermissionsCheck.hpp"
#include "client/ui/framework/core/BackButtonManager.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/UIPopupMessage.hpp"
#include "client/ui/scenes/UINetworkError.hpp"
#include "engine/app/App.hpp"
#include "engine/flow/Future.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr int AttemptsAtStart = 2;    // few, so that the player soon sees if the server doesn't respond
constexpr int FirstSdkThatAsks = 23;  // older phones grant permissions on installation
constexpr float SecondsForSettingsPage = 0.5f;

void StoreFlag(const char* key) { App::current().preferences().setIntegerAndSave(key, 1); }
bool IsFlagSet(const char* key) { return App::current().preferences().getInteger(key).value_or(0) != 0; }

// Only traditional Chinese has its own case: zh-TW, zh-HK and tags such as zh-Hant-TW give Twn,
// while zh-CN gets English, like any language that isn't listed.
TextManager::Language ToGameLanguage(std::string_view language) {
  if (language.starts_with("ja")) return TextManager::Language::Jpn;
  if (language.starts_with("ko")) return TextManager::Language::Kor;
  if (language.starts_with("th")) return TextManager::Language::Tha;
  if (language == "zh-TW" || language == "zh-HK" || language.starts_with("zh-Hant")) return TextManager::Language::Twn;
  return TextManager::Language::Eng;
}

}  // namespace

void LauncherStateManager::onStart() {
  GameControl::Instance().MarkStarted();
  GameControl::Instance().Stopping.Add({this, &LauncherStateManager::OnGameStop});
  // Applies until GameSystem::GameStart sets the usual count.
  NetworkManager::Instance().RetryCount = AttemptsAtStart;
  Skelda::Initialize();
  EventActionManager::Instance().Initialize();
  // The result can be ignored, because StateSplash checks the platform and repeats a failed start.
  StartPlatform();
  if (FacebookSession* facebook = KIVOControlManager::Instance().Facebook()) facebook->Activate();
  BackButtonManager::Instance().SetActivate(true);
  // Must follow StartPlatform, because the platform supplies the country that can decide the
  // language.
  InitLanguage();
  const DeviceServices& device = DeviceServices::Instance();
  if (device.Analytics)
    device.Analytics->StartSession(TelemetrySettings::AnalyticsKeyAndroid(), TelemetrySettings::AnalyticsKeyiOS());
  if (device.Ads) device.Ads->TrackAppStart();
  SoundManager& sound = SoundManager::Instance();
  sound.LoadSoundSettings();
  sound.FadeOutAllBgm(1);  // after a restart, the last map's music is still playing
  sound.PlayLoopFadeIn(SoundClip::BgmIslandAmbience, 1, 1);
  NextState(State::StateSplash);
}

// The launcher still exists until the restart has loaded the next scene, so stop everything that it does.
void LauncherStateManager::OnGameStop() {
  ++entry_;
  stopRoutines(*this);
}

// Also called again by StateSplash after a failure. The service properties are loaded only once
// Init has succeeded.
bool LauncherStateManager::StartPlatform() {
  KIVOControlManager& platform = KIVOControlManager::Instance();
  if (!platform.Init()) return false;
  platform.LoadServiceProperties();
  return true;
}

// A valid stored language comes first. Without one, the country KR gives Korean whatever the
// device's language is, and in other countries the device's language decides.
void LauncherStateManager::InitLanguage() {
  App& app = App::current();
  TextManager& texts = TextManager::Instance();
  if (const auto stored = app.preferences().getInteger(GameConst::KeyLanguage)) {
    // Don't call texts.Init for the current language: it removes all texts, but callbacks from before a restart may
    // still need them.
    if (*stored == static_cast<int>(texts.CurrentLanguage())) return;
    // A number outside the enum, such as -1, isn't used; the choice then falls to the country and
    // the device below.
    const bool known = *stored >= 0 && *stored < static_cast<int>(TextManager::Language::Max);
    if (known) return texts.Init(static_cast<TextManager::Language>(*stored));
  }
  const bool korea = KIVOControlManager::Instance().GetCountryCode() == "KR";
  texts.Init(korea ? TextManager::Language::Kor : ToGameLanguage(app.device().language));
}

void LauncherStateManager::NextState(State nextState) {
  // None stands for the state that follows the current one in the enum, so inserting or moving an
  // enum value changes the order of the start.
  currentState_ = nextState == State::None ? static_cast<State>(static_cast<int>(currentState_) + 1) : nextState;
  ++entry_;
  // The routine belongs to this object, which is how stopRoutines in OnGameStop can end it.
  const auto run = [this](Routine state) { start(*this, CatchErrors(std::move(state))); };
  switch (currentState_) {
    case State::StateSplash:
      return run(StateSplash());
    case State::StatePermissionsCheck:
      return run(StatePermissionsCheck());
    case State::StateGPGS:
      return run(StateGPGS());
    case State::StateTermsView:
      return run(StateTermsView());
    case State::StateSelectPlatform:
      // This state isn't a routine: it is called directly and has returned before NextState does.
      return StateSelectPlatform();
    case State::StateLoginKivo:
      return run(StateLoginKivo(GetStateToken()));
    case State::StateSelectServer:
      return run(StateSelectServer());
    case State::StateServerCheck:
      // This state has no work of its own and moves straight on, so passing it raises entry_
      // twice.
      return NextState();
    case State::StateLogin:
      return run(StateLogin());
    case State::StateResourceDownload:
      return run(StateResourceDownload());
    case State::StatePlay:
      return run(StatePlay());
    // Nothing is started here, so the chain ends.
    case State::Max:
    case State::None:
      return;
  }
}

// If the state throws an exception, shows the popup that restarts the game. Without the popup, the loading screen would
// stay forever.
Routine LauncherStateManager::CatchErrors(Routine state) {
  try {
    // Waiting for the state inside the try block is what brings its exceptions here, even those
    // thrown many frames later.
    co_await std::move(state);
  } catch (const std::exception& error) {
    Log::error("the game failed to start: ", error.what());
    NetworkManager::Instance().OnError(Error::Exception, 0);
  }
}

// Goes through NextState, so the earlier state runs again from its beginning and counts as a new
// entry.
void LauncherStateManager::PrevState() { NextState(static_cast<State>(static_cast<int>(currentState_) - 1)); }

// StateResourceDownload calls this after the bundles are ready, because sprites and texts may come
// from them.
void LauncherStateManager::LoadResourceData() {
  AssetManager::Instance().LoadSprites();
  TextManager::Instance().LoadText("Data/Text");
  TextImageManager::Instance().Init();
}

Routine LauncherStateManager::StateSplash() {
  // These texts serve the screens before the download; LoadResourceData loads further ones
  // afterwards.
  TextManager::Instance().LoadText("DefaultText/DefaultText");
  UIManager::Instance().ActivateDefaultUI();
  EventReceiver::Instance().Install();
  EventReceiver::Instance().Open();
  // If onStart has already started the platform, the loop is skipped. Otherwise, each round shows
  // the error, waits until the player closes it and tries again, without a limit.
  for (bool isStarted = KIVOCore::Instance().IsCreated(); !isStarted; isStarted = StartPlatform()) {
    const Future<> closed;
    ShowLoginError(LoginError::Error, KIVO_RESULT_CODE_NOT_INITIALIZED, closed.resolver());
    co_await closed;
    co_await nextFrame();
  }
  NextState();
}

Routine LauncherStateManager::StatePermissionsCheck() {
  const auto& phone = DeviceServices::Instance().Android;
  const bool mustAsk = phone && phone->GetAndroidSdkInt() >= FirstSdkThatAsks;
  if (!IsFlagSet(GameConst::KeyIsShowPermissionsCheckPopup)) {
    // Stored before the explanation opens, so it appears at most once, even if the game ends while
    // it is on the screen.
    StoreFlag(GameConst::KeyIsShowPermissionsCheckPopup);
    if (mustAsk) {
      const Future<> read;
      UIPermissionsCheck::Open().Show(read.resolver());
      co_await read;
    }
  }
  UIManager::Instance().RemoveUIObject<UIPermissionsCheck>();
  if (mustAsk) co_await RequestPermission();
  NextState();
}

// Asks for the permission to read the phone's state. The game continues without it. If the system won't ask again,
// offers once to open the phone's settings.
Routine LauncherStateManager::RequestPermission() {
  const Future<bool> granted;
  KIVOControlManager::Instance().RequestPermissions(
      {GameConst::AndroidPermissionReadPhoneState},
      [tell = granted.resolver()](const KIVOResult& result) { tell(result.IsSuccess()); });
  const bool isGranted = co_await granted;
  // Can't be null, because StatePermissionsCheck calls this routine only if the Android services
  // exist.
  AndroidUtils& phone = *DeviceServices::Instance().Android;
  // There is no need for the settings page if the permission was granted, if the page was offered
  // before, or if Android reports that a rationale is due, which means that it can still ask
  // again.
  if (isGranted || IsFlagSet(GameConst::KeyIsShowPermissionPopup) ||
      phone.ShouldShowRequestPermissionRationals(GameConst::AndroidPermissionReadPhoneState))
    co_return;

  StoreFlag(GameConst::KeyIsShowPermissionPopup);
  const Future<bool> wantsSettings;
  UIPopupMessage::Open().Init(TextOf("LOGIN_PERMISSION_MESSAGE_SETTING"), TextOf("LOGIN_PERMISSION_BUTTON_SETTING"),
                              TextOf("LOGIN_PERMISSION_BUTTON_CONTINUE"), wantsSettings.resolver());
  if (!co_await wantsSettings) co_return;
  phone.OpenApplicationDetailsSettings();
  // The next state begins as soon as this routine ends, so give the settings page a moment to
  // open.
  co_await forSeconds(SecondsForSettingsPage);
}

Routine LauncherStateManager::StateGPGS() {
  if (GameSystem::isGPGSNeed()) {
    const Future<> answered;
    // The launcher goes on whether or not the sign-in succeeds; InitGPGS itself stores the result
    // for the next start.
    GameSystem::InitGPGS(answered.resolver());
    co_await answered;
  }
  NextState();
}

// A refusal shows the terms again, and only an agreement ends the loop. The stored flag skips the
// terms at later starts.
Routine LauncherStateManager::StateTermsView() {
  while (!IsFlagSet(GameConst::KeyTerms)) {
    const Future<bool> agreed;
    // Without the exception, the loop would wait for an answer that can't come. CatchErrors turns
    // it into the popup that restarts the game.
    if (!KIVOControlManager::Instance().ShowTermsView(true, agreed.resolver()))
      throw std::runtime_error("the platform can't show the terms");
    if (co_await agreed) StoreFlag(GameConst::KeyTerms);
    // Lets a frame pass between rounds, so that immediate refusals can't block the game in this
    // loop.
    co_await nextFrame();
  }
  NextState();
}

}  // namespace talvora
