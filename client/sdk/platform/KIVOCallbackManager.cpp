/*
 * Takes messages from the platform, each with the name of a handler, and passes them to the game.
 * Receive finds the name in a fixed table. Events go to the listeners of KIVOEventListener, while
 * answers start with the number of a waiting callback, which is looked up and called. Names
 * outside the table go to KIVOCallbackHandler. A MessageReader is consumed from front to back, so
 * handlers must read values in the order in which the platform wrote them.
 */
#include "client/sdk/platform/KIVOCallbackManager.hpp"

#include <openssl/evp.h>

#include "client/sdk/platform/core/KIVOCore.hpp"
#include "client/sdk/platform/core/KIVOEventListener.hpp"
#include "client/sdk/platform/members/KIVOMessage.hpp"
#include "engine/app/App.hpp"

namespace talvora::KIVOCallbackManager {
namespace {

using NativePluginUtil::MessageReader;
using Handlers = std::unordered_map<std::string_view, std::function<void(MessageReader&)>>;

// Stores the new account after a successful login, even if no callback is registered.
void OnLogin(MessageReader& message) {
  // The number comes before the payload, so it must be read first.
  const int handle = message.GetIntValue();
  const auto [payload, result] = CoreFunction::onLogin.Read(message);
  // Captures copies, because it may run after this function has returned and the message is gone.
  const auto finish = [handle, result] {
    // Callbacks that waited for a login run before the login's own callback, and stay waiting if
    // it failed.
    if (result.IsSuccess()) KivoNativeBridge::Instance().CallWaitingCallbacks();
    if (const auto callback = kivo::RemoveCallback(kivo::onCompleted, handle)) callback(result);
  };
  // If the platform isn't online yet after the login, call back on the next frame.
  if (!result.IsSuccess() || KIVOCore::Instance().GetState() == KIVOState::Online) return finish();
  // The posted call runs outside the guard in Receive, so it needs its own.
  App::current().mainQueue().sender().post([finish] { runGuarded("platform answer", finish); });
}

// IsLastCall is true for "onCompleted", which ends the wait. "OnEventCall" leaves the callback
// registered, so it can be called again.
template <bool IsLastCall>
void OnCall(MessageReader& message) {
  const int handle = message.GetIntValue();
  KIVOCallbackHandler& callbacks = KIVOCallbackHandler::Instance();
  // The number alone doesn't tell which signature the callback was registered with, so both are
  // tried. A lookup that finds nothing gives an empty function.
  const auto bare = callbacks.GetCallback<kivo::VoidDelegate>(kivo::onCompletedBare.Kind, handle);
  const auto detailed = callbacks.GetCallback<kivo::ResultDelegate>(kivo::onCompleted.Kind, handle);
  // Unregisters before calling, so the entry is gone even if the callback throws. The copies
  // fetched above remain callable.
  if (IsLastCall) callbacks.UnregisterCallback(handle);
  // If the message is empty, there is no result to read and just the bare callback can run.
  // Otherwise the detailed one gets the result. Both are checked first, since calling an empty
  // std::function throws.
  if (message.IsEmpty()) return bare ? bare() : void();
  if (detailed) detailed(kivo::onCompleted.Read(message).second);
}

// Reads the message even if there are no listeners, because KIVOMessage's destructor tells the platform to release it.
void OnMessageReceive(MessageReader& message) {
  KIVOEventListener::Instance().MessageReceive(message.Get<KIVOMessage>());
}

std::optional<std::vector<std::uint8_t>> DecodeBase64(const std::string& text) {
  // Four characters decode to three bytes, so a buffer as long as the text is large enough.
  std::vector<std::uint8_t> bytes(text.size());
  const int size =
      EVP_DecodeBlock(bytes.data(), reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
  // EVP_DecodeBlock counts padding as decoded zero bytes. For "QQ==" it returns 3, and subtracting
  // 2 leaves the single byte 0x41.
  const int padding = text.ends_with("==") ? 2 : text.ends_with('=');
  // EVP_DecodeBlock returns -1 for invalid text, which is below any padding. The test also keeps
  // the subtraction below from going negative.
  if (size < padding) return std::nullopt;
  bytes.resize(static_cast<std::size_t>(size - padding));
  return bytes;
}

void OnPacketReceive(MessageReader& message) {
  const auto& listeners = KIVOEventListener::Instance().PacketReceive;
  // Saves the decoding if nobody listens.
  if (listeners.empty()) return;
  const auto [gameNo, type, sender, text] =
      message.Get<std::tuple<std::int32_t, std::int32_t, std::int64_t, std::string>>();
  if (const auto data = DecodeBase64(text)) return listeners(gameNo, type, sender, *data);
  KIVOLog::Error("Dropped a packet with invalid Base64");
}

// Makes a handler that reads one value per parameter of the signal and passes them to its
// listeners.
template <class... Values>
auto On(Signal<Values...> KIVOEventListener::* event) {
  // Captures which member to use, not the signal itself, so the listener instance is looked up
  // when a message arrives.
  return [event](MessageReader& message) {
    const Signal<Values...>& listeners = KIVOEventListener::Instance().*event;
    // Reference parameters are read into values of the plain type. The tuple holds them until the
    // listeners have returned.
    if (!listeners.empty()) std::apply(listeners, message.Get<std::tuple<std::remove_cvref_t<Values>...>>());
  };
}

// Maps events and a few answers to their handlers. KIVOCallbackHandler handles all other answers.
const Handlers& Events() {
  using Listener = KIVOEventListener;
  // Built on first use and kept. The keys are views of string literals, which live as long as the
  // program. The empty handler for "onLoadGameCenterProfileImage" keeps that message from reaching
  // HandleAnswer.
  static const Handlers handlers{{"onCompleted", OnCall<true>},
                                 {"OnEventCall", OnCall<false>},
                                 {"onLogin", OnLogin},
                                 {"onLoadGameCenterProfileImage", [](MessageReader&) {}},
                                 {"onMessageReceive", OnMessageReceive},
                                 {"onPacketReceive", OnPacketReceive},
                                 {"onBeforeLogin", On(&Listener::BeforeLogin)},
                                 {"onAfterLogin", On(&Listener::AfterLogin)},
                                 {"onBeforeLogout", On(&Listener::BeforeLogout)},
                                 {"onAfterLogout", On(&Listener::AfterLogout)},
                                 {"onBeforeResetAccount", On(&Listener::BeforeResetAccount)},
                                 {"onAfterResetAccount", On(&Listener::AfterResetAccount)},
                                 {"onBeforeMappingToAccount", On(&Listener::BeforeMappingToAccount)},
                                 {"onAfterMappingToAccount", On(&Listener::AfterMappingToAccount)},
                                 {"onUiShow", On(&Listener::UiShow)},
                                 {"onUiHide", On(&Listener::UiHide)},
                                 {"onUiClose", On(&Listener::UiClose)},
                                 {"onPushNotificationReceive", On(&Listener::PushNotificationReceive)},
                                 {"onMyProfileAllPropertiesChange", On(&Listener::MyProfileAllPropertiesChange)},
                                 {"onMyProfileNicknameChange", On(&Listener::MyProfileNicknameChange)},
                                 {"onMyProfileTodayWordsChange", On(&Listener::MyProfileTodayWordsChange)},
                                 {"onMyProfileImageChange", On(&Listener::MyProfileImageChange)},
                                 {"onMyProfilePhoneNoChange", On(&Listener::MyProfilePhoneNoChange)},
                                 {"onMyProfileBirthDateChange", On(&Listener::MyProfileBirthDateChange)},
                                 {"onMyProfileGenderChange", On(&Listener::MyProfileGenderChange)},
                                 {"onMyProfileIdpIdChange", On(&Listener::MyProfileIdpIDChange)},
                                 {"onMyProfileGameUserDataChange", On(&Listener::MyProfileGameUserDataChange)},
                                 {"onMyProfileExposeOnlineChange", On(&Listener::MyProfileExposeOnlineChange)},
                                 {"onMyProfileExposeAgeChange", On(&Listener::MyProfileExposeAgeChange)},
                                 {"onMyProfileExposeGenderChange", On(&Listener::MyProfileExposeGenderChange)},
                                 {"onMyProfileExposeIdpIdChange", On(&Listener::MyProfileExposeIdpIDChange)},
                                 {"onMyProfileUseAddressBookChange", On(&Listener::MyProfileUseAddressBookChange)}};
  return handlers;
}

}  // namespace

void Receive(const std::string& handler, const std::string& message) {
  runGuarded("platform answer", [&] {
    MessageReader reader(message);
    const auto event = Events().find(handler);
    // Nothing has been read yet, so HandleAnswer gets the message from its start.
    event == Events().end() ? KIVOCallbackHandler::Instance().HandleAnswer(handler, reader) : event->second(reader);
  });
}

}  // namespace talvora::KIVOCallbackManager
