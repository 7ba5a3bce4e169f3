#pragma once

#include "client/sdk/platform/bridge/PlatformFunctions.hpp"

// Functions of app stores that have their own account systems: quit prompts, floating buttons, and reports about the
// player. The callback of a Set...Event function runs on every event.
namespace talvora::KIVOSupportPlatform {
using kivo::Answer, kivo::BareAnswer, kivo::Function, kivo::Module, kivo::Query, kivo::onCompleted,
    kivo::onCompletedBare, kivo::OnEventCall, kivo::OnEventCallBare;
using Text = std::string;

// Asks whether the player wants to quit, and passes the answer to the callback.
struct QuitQuestion {
  Function<Answer<>()> PlatformCall;

  void operator()(std::function<void(bool quits)> callback) const {
    PlatformCall([callback = std::move(callback)](const KIVOResult& result) {
      if (callback) callback(result.IsSuccess());
    });
  }
};

namespace Anzhi {
inline constexpr Function<BareAnswer<>()> ShowQuitPopup{{Module::SupportPlatform, 17}, onCompletedBare};
inline constexpr Function<void(bool activate)> ActivateFloatView{{Module::SupportPlatform, 18}};
inline constexpr Function<Answer<>()> SetChangeAccountEvent{{Module::SupportPlatform, 19}, OnEventCall};
inline constexpr Function<void(Text roleId, Text roleName, Text serverId, Text serverName, Text roleLevel)>
    SendRoleInfo{{Module::SupportPlatform, 20}};
}  // namespace Anzhi

namespace Baidu {
inline constexpr Function<Answer<>()> SetChangeAccountEvent{{Module::SupportPlatform, 0}, OnEventCall};
inline constexpr Function<void()> CloseFloatView{{Module::SupportPlatform, 1}};
inline constexpr Function<void()> ReleaseMemory{{Module::SupportPlatform, 2}};
inline constexpr Function<BareAnswer<>()> ShowQuitPopup{{Module::SupportPlatform, 27}, onCompletedBare};
}  // namespace Baidu

namespace Bilibili {
inline constexpr Function<void(Text roleId, Text roleName)> NotifyZone{{Module::SupportPlatform, 6}};
inline constexpr Function<BareAnswer<>()> SetInvalidAccountEvent{{Module::SupportPlatform, 11}, OnEventCallBare};
inline constexpr Function<void(Text roleId, Text roleName)> SendRoleInfo{{Module::SupportPlatform, 29}};
}  // namespace Bilibili

namespace C360 {
inline constexpr Function<void()> CloseFloatView{{Module::SupportPlatform, 3}};
inline constexpr Function<BareAnswer<>()> ShowQuitPopup{{Module::SupportPlatform, 4}, onCompletedBare};
inline constexpr Function<void(Text roleId, Text roleName, Text serverId, Text serverName, Text roleLevel, Text roleVip,
                               Text roleBalance, Text professionid, Text profession, Text roleGender,
                               Text professionroleid, Text professionrolename, Text power, Text partyId, Text partyName,
                               Text partyRoleId, Text partyRoleName, Text friendlist, Text ranking,
                               std::int32_t saveState)>
    SendRoleInfo{{Module::SupportPlatform, 32}};
inline constexpr Function<void()> SwitchAccount{{Module::SupportPlatform, 34}};
inline constexpr Function<Answer<>()> SetChangeAccountEvent{{Module::SupportPlatform, 35}, OnEventCall};
}  // namespace C360

namespace C37 {
inline constexpr Function<BareAnswer<>()> ShowQuitPopup{{Module::SupportPlatform, 9}, onCompletedBare};
inline constexpr Function<Answer<>()> SetChangeAccountEvent{{Module::SupportPlatform, 10}, OnEventCall};
}  // namespace C37

namespace Flyme {
inline constexpr Function<void()> ReleaseMemory{{Module::SupportPlatform, 7}};
inline constexpr Function<void(bool activate)> ActivateFloatView{{Module::SupportPlatform, 8}};
}  // namespace Flyme

namespace Huawei {
inline constexpr Function<void(bool activate)> ActivateFloatView{{Module::SupportPlatform, 23}};
inline constexpr Function<void()> ReleaseMemory{{Module::SupportPlatform, 24}};
inline constexpr Function<Answer<>()> SetChangeAccountEvent{{Module::SupportPlatform, 25}, OnEventCall};
inline constexpr Function<void(Text roleName, Text gameRank, Text gameArea, Text gameSociaty)> SendRoleInfo{
    {Module::SupportPlatform, 26}};
}  // namespace Huawei

namespace Oppo {
inline constexpr Function<void(bool activate)> ActivateFloatView{{Module::SupportPlatform, 21}};
inline constexpr Function<void(Text serverId, Text roleName, Text grade)> SendRoleInfo{{Module::SupportPlatform, 22}};
inline constexpr Function<BareAnswer<>()> ShowQuitPopup{{Module::SupportPlatform, 28}, onCompletedBare};
}  // namespace Oppo

namespace OtakuChannel {
inline constexpr Function<void(Text roleId, Text roleName, Text serverId, Text serverName, Text roleLevel, Text roleVip,
                               Text roleBalance, std::int32_t saveState)>
    SendRoleInfo{{Module::SupportPlatform, 12}};
inline constexpr QuitQuestion ShowQuitPopup{{{Module::SupportPlatform, 13}, onCompleted}};
inline constexpr Function<BareAnswer<>()> SetFloatViewLogoutEvent{{Module::SupportPlatform, 14}, OnEventCallBare};
}  // namespace OtakuChannel

namespace UC {
inline constexpr Function<BareAnswer<>()> ShowQuitPopup{{Module::SupportPlatform, 5}, onCompletedBare};
inline constexpr Function<void(Text roleId, Text roleName, Text serverId, Text serverName, Text roleLevel,
                               Text roleCtime)>
    SendRoleInfo{{Module::SupportPlatform, 33}};
inline constexpr Function<void()> SwitchAccount{{Module::SupportPlatform, 36}};
inline constexpr Function<Answer<>()> SetChangeAccountEvent{{Module::SupportPlatform, 37}, OnEventCall};
}  // namespace UC

namespace Wandou {
inline constexpr Function<void(bool activate)> ActivateFloatView{{Module::SupportPlatform, 15}};
inline constexpr Function<BareAnswer<>()> SetFloatViewLogoutEvent{{Module::SupportPlatform, 16}, OnEventCallBare};
inline constexpr QuitQuestion ShowQuitPopup{{{Module::SupportPlatform, 30}, onCompleted}};
inline constexpr Function<void(Text roleId, Text roleName, Text serverId, Text serverName, Text roleLevel, Text roleVip,
                               Text roleBalance, Text partyName, std::int32_t saveState)>
    SendRoleInfo{{Module::SupportPlatform, 31}};
}  // namespace Wandou

namespace Weixin {
inline constexpr Query<bool()> IsInstalled{{Module::SupportPlatform, 0}};
}  // namespace Weixin

}  // namespace talvora::KIVOSupportPlatform
