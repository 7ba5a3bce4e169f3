/*
 * Registers the local platform's handlers for the channel functions in KIVOSupportPlatform. Three
 * helpers cover most of them: calls that are only written to the journal, quit popups that become
 * a question to the player, and listeners whose Reply is stored for later. SwitchAccount then
 * raises the event of the same channel's SetChangeAccountEvent, the function under whose Entry the
 * listener's Reply was stored.
 */
#include "client/sdk/platform/core/KIVOSupportPlatform.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

// Adds a handler that only writes each call to the journal.
template <class... Arguments>
void AddLoggingHandler(LocalPlatform& p, const char* kind, const kivo::Function<void(Arguments...)>& function) {
  p.On(
      function,
      [&p, kind, key = function.Entry.Key](Arguments... arguments) {
        // The key comes first, then a space before each argument: key 7 with "a" and "b" gives "7
        // a b", and without arguments just "7".
        p.AddToJournal(kind, (std::to_string(key) + ... + (" " + FormatQueryResult(arguments))));
      },
      Access::Anyone);
}

template <class Answer>
void AddQuitHandler(LocalPlatform& p, const kivo::Function<Answer()>& function) {
  p.OnAsync(
      function,
      [&p](Reply reply) {
        p.Ask({"QUIT"}, [reply](bool yes) {
          yes ? reply.Succeed() : reply.Fail(KIVO_RESULT_CODE_USER_CANCELED, "The player cancelled");
        });
      },
      Access::Anyone);
}

template <class Answer>
void AddListener(LocalPlatform& p, const kivo::Function<Answer()>& function) {
  // The call stays unanswered until the stored reply is used. Listening again replaces the earlier
  // reply for that entry.
  p.OnAsync(function, [&p, entry = function.Entry](Reply reply) { p.ChannelListeners[entry] = reply; }, Access::Anyone);
}

}  // namespace

void AddChannelHandlers(LocalPlatform& p) {
  using namespace KIVOSupportPlatform;
  // The folds allow one call to register functions with different signatures.
  const auto note = [&p](const char* kind, const auto&... functions) { (AddLoggingHandler(p, kind, functions), ...); };
  const auto ask = [&p](const auto&... functions) { (AddQuitHandler(p, functions), ...); };
  const auto listen = [&p](const auto&... functions) { (AddListener(p, functions), ...); };
  note("role", Anzhi::SendRoleInfo, Bilibili::NotifyZone, Bilibili::SendRoleInfo, C360::SendRoleInfo,
       Huawei::SendRoleInfo, Oppo::SendRoleInfo, OtakuChannel::SendRoleInfo, UC::SendRoleInfo, Wandou::SendRoleInfo);
  note("float view", Anzhi::ActivateFloatView, Baidu::CloseFloatView, C360::CloseFloatView, Flyme::ActivateFloatView,
       Huawei::ActivateFloatView, Oppo::ActivateFloatView, Wandou::ActivateFloatView);
  note("memory", Baidu::ReleaseMemory, Flyme::ReleaseMemory, Huawei::ReleaseMemory);
  ask(Anzhi::ShowQuitPopup, Baidu::ShowQuitPopup, C360::ShowQuitPopup, C37::ShowQuitPopup, Oppo::ShowQuitPopup,
      UC::ShowQuitPopup, OtakuChannel::ShowQuitPopup.PlatformCall, Wandou::ShowQuitPopup.PlatformCall);
  listen(Anzhi::SetChangeAccountEvent, Baidu::SetChangeAccountEvent, C360::SetChangeAccountEvent,
         C37::SetChangeAccountEvent, Huawei::SetChangeAccountEvent, UC::SetChangeAccountEvent,
         Bilibili::SetInvalidAccountEvent, OtakuChannel::SetFloatViewLogoutEvent, Wandou::SetFloatViewLogoutEvent);
  // These keep the default Access::Members, unlike the functions registered by the helpers.
  p.On(C360::SwitchAccount, [&p] { p.RaiseChannelEvent(C360::SetChangeAccountEvent); });
  p.On(UC::SwitchAccount, [&p] { p.RaiseChannelEvent(UC::SetChangeAccountEvent); });
  p.On(Weixin::IsInstalled, [] { return false; });
}

}  // namespace talvora::local
