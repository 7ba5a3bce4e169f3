#pragma once

#include <span>
#include <unordered_map>

#include "client/sdk/platform/bridge/PlatformRows.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

// The handlers that the platform's messages may name, most of them made from their rows.
class HandlerTable {
 public:
  using MessageReader = NativePluginUtil::MessageReader;

  void Add(std::string_view name, std::function<void(MessageReader&)> handler);
  // Each is an answer's row, or that of a function with an answer of its own.
  template <class... Rows>
  void Answers(const Rows&... rows) {
    (AddAnswer(rows), ...);
  }

  void Receive(const std::string& name, const std::string& message) const;

  // The callback of that kind, if one waits. Its handle is free before it runs, so that it is even if that fails.
  template <class Reply>
  static typename Reply::Callback Claim(const Reply& answer, int handle, bool keepsHandle = false) {
    KIVOCallbackHandler& callbacks = KIVOCallbackHandler::Instance();
    auto callback = callbacks.GetCallback<typename Reply::Callback>(answer.Kind, handle);
    if (callback && !keepsHandle) callbacks.UnregisterCallback(handle);
    return callback;
  }

  // Reads what follows the handle, logs it and lets it take effect. A broken answer is a failure like any other.
  template <class... Payload>
  static std::pair<std::tuple<Payload...>, KIVOResult> Take(const kivo::Answer<Payload...>& answer,
                                                            MessageReader& message) {
    std::tuple<Payload...> payload;
    const KIVOResult result = ReadAround(message, answer.Shape, [&] { message.Get(payload); });
    if (result.IsSuccess())
      Succeed(answer, payload);
    else
      LogFailure(answer.Failure, result);
    return {std::move(payload), result};
  }

 private:
  template <class Signature>
  void AddAnswer(const kivo::Function<Signature>& function) {
    AddAnswer(function.AnsweredBy);
  }
  template <class... Payload>
  void AddAnswer(const kivo::Answer<Payload...>& answer) {
    Add(answer.Handler, [&answer](MessageReader& message) {
      const auto callback = Claim(answer, message.GetIntValue(), answer.Shape == kivo::Frame::KeepsHandle);
      if (!callback) return;
      auto taken = Take(answer, message);
      std::apply([&](Payload&... values) { callback(taken.second, std::move(values)...); }, taken.first);
    });
  }
  template <class Payload>
  void AddAnswer(const kivo::BareAnswer<Payload>& answer) {
    Add(answer.Handler, [&answer](MessageReader& message) {
      const auto callback = Claim(answer, message.GetIntValue());
      if (!callback) return;
      // A broken value reads as a missing one. Its type's default might be a consent.
      auto payload = MessageReader("").Get<std::tuple<Payload>>();
      guarded("platform answer", [&] { payload = message.Get<std::tuple<Payload>>(); });
      Succeed(answer, payload);
      callback(std::move(std::get<0>(payload)));
    });
  }

  template <class Reply, class... Payload>
  static void Succeed(const Reply& answer, const std::tuple<Payload...>& payload) {
    std::apply([&](const Payload&... values) { LogSuccess(answer.Success, {ForLog(values)...}); }, payload);
    if (answer.Effect) std::apply(answer.Effect, payload);
  }
  template <class T>
  static FormatValue ForLog(const T& value) {
    if constexpr (std::is_enum_v<T>)
      return static_cast<std::int32_t>(value);
    else if constexpr (NativePluginUtil::IsCollection<T>)
      return value.size();
    else if constexpr (std::is_integral_v<T> || std::is_same_v<T, std::string>)
      return value;
    else
      return "";
  }

  static KIVOResult ReadAround(MessageReader& message, kivo::Frame shape, const std::function<void()>& readPayload);
  static void LogSuccess(std::string_view lines, std::initializer_list<FormatValue> values);
  static void LogFailure(std::string_view action, const KIVOResult& result);

  std::unordered_map<std::string_view, std::function<void(MessageReader&)>> handlers_;
};

}  // namespace talvora
