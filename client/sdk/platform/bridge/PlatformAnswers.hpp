#pragma once

#include "client/sdk/platform/bridge/KIVOCallbackHandler.hpp"
#include "client/sdk/platform/bridge/KIVOResult.hpp"
#include "client/sdk/platform/bridge/NativePluginUtil.hpp"
#include "engine/base/Format.hpp"
#include "engine/base/Log.hpp"

// Declares which values the platform's answers contain. `Register` stores a callback together with the function that
// parses its answer.
namespace talvora::kivo {

using NativePluginUtil::MessageReader;

enum class AnswerFormat {
  Usual,        // the payload (returned values), then the result; the callback runs once
  KeepsHandle,  // like Usual, but the callback can run again
  ResultFirst,
};

KIVOResult ReadAnswer(MessageReader& message, AnswerFormat shape, const std::function<void()>& readPayload);
void LogSuccess(std::string_view lines, std::initializer_list<FormatValue> values);
void LogFailure(std::string_view action, const KIVOResult& result);

template <class T>
FormatValue ToLogValue(const T& value) {
  if constexpr (std::is_enum_v<T>)
    return static_cast<std::int32_t>(value);
  else if constexpr (NativePluginUtil::IsCollection<T>)
    return value.size();
  else if constexpr (std::is_integral_v<T> || std::is_same_v<T, std::string>)
    return value;
  else
    return "";
}

template <class Reply, class... Payload>
void LogAndApply(const Reply& answer, const std::tuple<Payload...>& payload) {
  std::apply([&](const Payload&... values) { LogSuccess(answer.Success, {ToLogValue(values)...}); }, payload);
  if (answer.OnSuccess) std::apply(answer.OnSuccess, payload);
}

// Returns the callback, or an empty function if there is none. Also unregisters it, unless `keepsHandle` is true.
template <class Reply>
typename Reply::Callback RemoveCallback(const Reply& answer, int handle, bool keepsHandle = false) {
  KIVOCallbackHandler& callbacks = KIVOCallbackHandler::Instance();
  auto callback = callbacks.GetCallback<typename Reply::Callback>(answer.Kind, handle);
  if (callback && !keepsHandle) callbacks.UnregisterCallback(handle);
  return callback;
}

// An answer with a result and a payload. The callback receives the payload even if the call failed.
template <class... Payload>
struct Answer {
  using Callback = std::function<void(const KIVOResult&, Payload...)>;

  std::string_view Handler, Kind;
  std::string_view Success;  // log lines; {0} is the payload's first value, or its size if it's a list
  std::string_view Failure;  // the end of the log line "Failed to ..."
  AnswerFormat Format = AnswerFormat::Usual;
  void (*OnSuccess)(const Payload&...) = nullptr;  // runs before the callback if the call succeeded

  int Register(Callback callback) const {
    if (!callback && OnSuccess) callback = [](const KIVOResult&, Payload...) {};
    const auto read = [answer = *this](int handle, MessageReader& message) {
      const auto waiting = RemoveCallback(answer, handle, answer.Format == AnswerFormat::KeepsHandle);
      auto taken = answer.Read(message);
      std::apply([&](Payload&... values) { waiting(taken.second, std::move(values)...); }, taken.first);
    };
    return KIVOCallbackHandler::Instance().RegisterCallback(Kind, std::move(callback), {Handler, read});
  }

  // Reads the payload and the result, logs them and calls OnSuccess. Returns a failure if the message is invalid.
  std::pair<std::tuple<Payload...>, KIVOResult> Read(MessageReader& message) const {
    std::tuple<Payload...> payload;
    const KIVOResult result = ReadAnswer(message, Format, [&] { message.Get(payload); });
    if (result.IsSuccess())
      LogAndApply(*this, payload);
    else
      LogFailure(Failure, result);
    return {std::move(payload), result};
  }
};

// An answer that doesn't include a KIVOResult.
template <class... Payload>
struct BareAnswer {
  using Callback = std::function<void(Payload...)>;

  std::string_view Handler, Kind;
  std::string_view Success;
  void (*OnSuccess)(const Payload&...) = nullptr;

  int Register(Callback callback) const {
    if constexpr (sizeof...(Payload) == 0)  // KIVOCallbackManager reads answers without a payload
      return KIVOCallbackHandler::Instance().RegisterCallback(Kind, std::move(callback));
    const auto read = [answer = *this](int handle, MessageReader& message) {
      const auto waiting = RemoveCallback(answer, handle);
      // If the answer is invalid, the callback receives -1 or false, as for an empty answer. It must not receive 0,
      // because 0 can mean that the player has agreed.
      auto payload = MessageReader("").Get<std::tuple<Payload...>>();
      runGuarded("platform answer", [&] { payload = message.Get<std::tuple<Payload...>>(); });
      LogAndApply(answer, payload);
      std::apply([&](Payload&... values) { waiting(std::move(values)...); }, payload);
    };
    return KIVOCallbackHandler::Instance().RegisterCallback(Kind, std::move(callback), {Handler, read});
  }
};

using ResultDelegate = Answer<>::Callback;
using VoidDelegate = BareAnswer<>::Callback;

// Answers without returned values. onCompleted is sent once, OnEventCall each time an event occurs. The Bare versions
// don't include a KIVOResult either.
inline constexpr Answer<> onCompleted{"onCompleted", "ResultDelegate"};
inline constexpr BareAnswer<> onCompletedBare{"onCompleted", "VoidDelegate"};
inline constexpr Answer<> OnEventCall{"OnEventCall", "ResultDelegate"};
inline constexpr BareAnswer<> OnEventCallBare{"OnEventCall", "VoidDelegate"};

}  // namespace talvora::kivo
