#pragma once

#include "client/sdk/platform/bridge/KIVOLog.hpp"
#include "client/sdk/platform/bridge/KivoNativeBridge.hpp"
#include "client/sdk/platform/bridge/PlatformAnswers.hpp"

// Everything that crosses the bridge is written once, as a constant row:
//
//   inline constexpr Function<Answer<MemberNos>(std::int32_t index, std::int32_t count)> QueryFollowers{
//       {Module::OlderSocial, 8}, {"onFollowersLoad", "KIVOQueryFollowersCB"}};
//
// The game calls it, which also reads the answer, and the local platform serves it:
//
//   QueryFollowers(0, 20, [](const KIVOResult& result, MemberNos followers) { ... });
//
// Where the first argument is a RecordIndex, callers give the record.
namespace talvora::kivo {

using Module = PlatformModule;
using Dictionary = NativePluginUtil::Dictionary;
using MemberNos = std::vector<std::int64_t>;
using Texts = std::vector<std::string>;

// A call that is answered on a later frame, or never if the signature says `void`.
template <class Signature>
struct Function;

template <class Reply, class... Arguments>
struct Function<Reply(Arguments...)> {
  PlatformEntry Entry;
  Reply AnsweredBy;
  std::string_view Announcement;  // a line in the log before the call

  // False where the platform lacks it: the answer will be a failure.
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

// A question that is answered at once.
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
