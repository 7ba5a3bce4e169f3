#pragma once

#include "client/sdk/platform/bridge/KIVOLog.hpp"
#include "client/sdk/platform/bridge/KivoNativeBridge.hpp"
#include "client/sdk/platform/bridge/PlatformAnswers.hpp"

// Each function of the platform is declared once, as a constant:
//
//   inline constexpr Function<Answer<MemberNos>(std::int32_t index, std::int32_t count)> QueryFollowers{
//       {Module::OlderSocial, 8}, {"onFollowersLoad", "KIVOQueryFollowersCB"}};
//
// The game calls the constant, and the local platform uses the same constant to implement the function:
//
//   QueryFollowers(0, 20, [](const KIVOResult& result, MemberNos followers) { ... });
namespace talvora::kivo {

using Module = PlatformModule;
using Dictionary = NativePluginUtil::Dictionary;
using MemberNos = std::vector<std::int64_t>;
using Texts = std::vector<std::string>;

// A function that answers on a later frame, or never if its return type is void.
template <class Signature>
struct Function;

template <class Reply, class... Arguments>
struct Function<Reply(Arguments...)> {
  PlatformEntry Entry;
  Reply AnsweredBy;
  std::string_view Announcement;  // logged before the call

  // Returns false if the call couldn't be made. The callback then receives a failure.
  bool operator()(const Arguments&... arguments, typename Reply::Callback callback) const {
    if (!Announcement.empty()) KIVOLog::Info(Announcement);
    return Send(AnsweredBy.Register(std::move(callback)), arguments...);
  }
  bool Send(int handle, const Arguments&... arguments) const {
    return KivoNativeBridge::Instance().Call(Entry, handle, NativePluginUtil::MakeMessage(arguments...));
  }
};

template <class... Arguments>
struct Function<void(Arguments...)> {
  PlatformEntry Entry;

  void operator()(const Arguments&... arguments) const {
    KivoNativeBridge::Instance().Call(Entry, KIVOCallbackHandler::None, NativePluginUtil::MakeMessage(arguments...));
  }
};

// A function that returns its result immediately.
template <class Signature>
struct Query;

template <class Result, class... Arguments>
struct Query<Result(Arguments...)> {
  PlatformEntry Entry;

  Result operator()(const Arguments&... arguments) const {
    return NativePluginUtil::ConvertValue<Result>(
        KivoNativeBridge::Instance().Get(Entry, NativePluginUtil::MakeMessage(arguments...)));
  }
};

}  // namespace talvora::kivo
