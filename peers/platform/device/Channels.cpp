#include "client/sdk/platform/core/KIVOSupportPlatform.hpp"
#include "peers/platform/Services.hpp"

namespace talvora::local {
namespace {

// Writes calls to a store's own account system to the journal, with the function's key.
template <class... Arguments>
void NoteCalls(LocalPlatform& p, const char* kind, const kivo::Function<void(Arguments...)>& row) {
  p.On(
      row,
      [&p, kind, key = row.Entry.Key](Arguments... arguments) {
        p.Note(kind, (std::to_string(key) + ... + (" " + QueryText(arguments))));
      },
      Access::Anyone);
}

template <class Answer>
void AskBeforeQuitting(LocalPlatform& p, const kivo::Function<Answer()>& row) {
  p.OnLater(
      row,
      [&p](Reply reply) {
        p.Ask({"QUIT"}, [reply](bool yes) {
          yes ? reply.Succeed() : reply.Refuse(KIVO_RESULT_CODE_USER_CANCELED, "The player stays");
        });
      },
      Access::Anyone);
}

template <class Answer>
void KeepListener(LocalPlatform& p, const kivo::Function<Answer()>& row) {
  p.OnLater(row, [&p, entry = row.Entry](Reply reply) { p.ChannelListeners[entry] = reply; }, Access::Anyone);
}

}  // namespace

void ServeChannels(LocalPlatform& p) {
  using namespace KIVOSupportPlatform;
  const auto note = [&p](const char* kind, const auto&... rows) { (NoteCalls(p, kind, rows), ...); };
  const auto ask = [&p](const auto&... rows) { (AskBeforeQuitting(p, rows), ...); };
  const auto listen = [&p](const auto&... rows) { (KeepListener(p, rows), ...); };
  note("role", Anzhi::SendRoleInfo, Bilibili::NotifyZone, Bilibili::SendRoleInfo, C360::SendRoleInfo,
       Huawei::SendRoleInfo, Oppo::SendRoleInfo, OtakuChannel::SendRoleInfo, UC::SendRoleInfo, Wandou::SendRoleInfo);
  note("float view", Anzhi::ActivateFloatView, Baidu::CloseFloatView, C360::CloseFloatView, Flyme::ActivateFloatView,
       Huawei::ActivateFloatView, Oppo::ActivateFloatView, Wandou::ActivateFloatView);
  note("memory", Baidu::ReleaseMemory, Flyme::ReleaseMemory, Huawei::ReleaseMemory);
  ask(Anzhi::ShowQuitPopup, Baidu::ShowQuitPopup, C360::ShowQuitPopup, C37::ShowQuitPopup, Oppo::ShowQuitPopup,
      UC::ShowQuitPopup, OtakuChannel::ShowQuitPopup.Row, Wandou::ShowQuitPopup.Row);
  listen(Anzhi::SetChangeAccountEvent, Baidu::SetChangeAccountEvent, C360::SetChangeAccountEvent,
         C37::SetChangeAccountEvent, Huawei::SetChangeAccountEvent, UC::SetChangeAccountEvent,
         Bilibili::SetInvalidAccountEvent, OtakuChannel::SetFloatViewLogoutEvent, Wandou::SetFloatViewLogoutEvent);
  p.On(C360::SwitchAccount, [&p] { p.RaiseChannelEvent(C360::SetChangeAccountEvent); });
  p.On(UC::SwitchAccount, [&p] { p.RaiseChannelEvent(UC::SetChangeAccountEvent); });
  p.On(Weixin::IsInstalled, [] { return false; });
}

}  // namespace talvora::local
