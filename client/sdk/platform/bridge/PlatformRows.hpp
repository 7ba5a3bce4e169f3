#pragma once

#include <functional>
#include <string_view>

#include "client/sdk/platform/bridge/KIVOCallbackHandler.hpp"
#include "client/sdk/platform/bridge/KIVOResult.hpp"
#include "client/sdk/platform/bridge/KivoNativeBridge.hpp"
#include "client/sdk/platform/bridge/NativePluginUtil.hpp"

// Everything that crosses the bridge is written once, as a constant row:
//
//   inline constexpr Function<Answer<MemberNos>(std::int32_t index, std::int32_t count)> QueryFollowers{
//       {Module::OlderSocial, 8}, {"onFollowersLoad", "KIVOQueryFollowersCB"}};
//
// The game calls it, KIVOCallbackManager reads the answer by it, and the local platform serves it:
//
//   QueryFollowers(0, 20, [](const KIVOResult& result, MemberNos followers) { ... });
namespace talvora::kivo {

using Module = PlatformModule;
using Dictionary = NativePluginUtil::Dictionary;
using MemberNos = std::vector<std::int64_t>;
using Texts = std::vector<std::string>;

enum class Frame {
  Usual,        // the handle, the payload, the result; then the handle is free
  KeepsHandle,  // the callback may be called again
  ResultFirst,
};

// An answer of the platform. Its payload reaches the callback after a failure too.
template <class... Payload>
struct Answer {
  using Callback = std::function<void(const KIVOResult&, Payload...)>;

  std::string_view Handler, Kind;
  std::string_view Success;  // debug lines, in whose places come the payload's values, and the sizes of its lists
  std::string_view Failure;  // what follows "Failed to"
  Frame Shape = Frame::Usual;
  void (*Effect)(const Payload&...) = nullptr;  // of a success, before the callback hears of it

  int Register(Callback callback) const {
    if (!callback && Effect) callback = [](const KIVOResult&, Payload...) {};
    return KIVOCallbackHandler::Instance().RegisterCallback(Kind, std::move(callback));
  }
};

// An answer that carries no result.
template <class... Payload>
struct BareAnswer {
  using Callback = std::function<void(Payload...)>;

  std::string_view Handler, Kind;
  std::string_view Success;
  void (*Effect)(const Payload&...) = nullptr;

  int Register(Callback callback) const {
    return KIVOCallbackHandler::Instance().RegisterCallback(Kind, std::move(callback));
  }
};

using ResultDelegate = Answer<>::Callback;
using VoidDelegate = BareAnswer<>::Callback;

// For calls without a handler of their own: once, or at every event.
inline constexpr Answer<> onCompleted{"onCompleted", "ResultDelegate"};
inline constexpr BareAnswer<> onCompletedBare{"onCompleted", "VoidDelegate"};
inline constexpr Answer<> OnEventCall{"OnEventCall", "ResultDelegate"};
inline constexpr BareAnswer<> OnEventCallBare{"OnEventCall", "VoidDelegate"};

// A call that is answered on a later frame, or never if the signature says `void`.
template <class Signature>
struct Function;

template <class Reply, class... Arguments>
struct Function<Reply(Arguments...)> {
  PlatformEntry Entry;
  Reply AnsweredBy;

  void operator()(const Arguments&... arguments, typename Reply::Callback callback) const {
    Send(AnsweredBy.Register(std::move(callback)), arguments...);
  }
  void Send(int handle, const Arguments&... arguments) const {
    KivoNativeBridge::Instance().Call(Entry, handle, NativePluginUtil::MakeMessage(arguments...));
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
