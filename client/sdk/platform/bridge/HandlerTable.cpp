#include "client/sdk/platform/bridge/HandlerTable.hpp"

#include "client/sdk/platform/bridge/KIVOLog.hpp"

namespace talvora {
namespace {

KIVOResult ExtractKIVOResult(NativePluginUtil::MessageReader& message) {
  std::string domain = message.GetStringValue();
  const std::int32_t code = message.GetIntValue();
  const std::int32_t detailCode = message.GetIntValue();
  return {code, message.GetStringValue(), detailCode, std::move(domain)};
}

}  // namespace

void HandlerTable::Add(std::string_view name, std::function<void(MessageReader&)> handler) {
  handlers_.emplace(name, std::move(handler));
}

void HandlerTable::Receive(const std::string& name, const std::string& message) const {
  const auto found = handlers_.find(name);
  if (found == handlers_.end()) return KIVOLog::Error("An answer of an unknown kind");
  guarded("platform answer", [&] {
    MessageReader reader(message);
    found->second(reader);
  });
}

KIVOResult HandlerTable::ReadAround(MessageReader& message, kivo::Frame shape,
                                    const std::function<void()>& readPayload) {
  try {
    if (shape != kivo::Frame::ResultFirst) readPayload();
    KIVOResult result = ExtractKIVOResult(message);
    if (shape == kivo::Frame::ResultFirst && result.IsSuccess()) readPayload();
    return result;
  } catch (const std::invalid_argument& error) {
    KIVOLog::Error(std::string("Broken answer: ") + error.what());
    return {KIVOResult::UnknownError, "broken answer"};
  }
}

void HandlerTable::LogSuccess(std::string_view lines, std::initializer_list<FormatValue> values) {
  while (!lines.empty()) {
    const std::string_view line = lines.substr(0, lines.find('\n'));
    KIVOLog::Debug(formatList(line, values));
    lines.remove_prefix(std::min(line.size() + 1, lines.size()));
  }
}

void HandlerTable::LogFailure(std::string_view action, const KIVOResult& result) {
  if (!action.empty()) KIVOLog::Debug(formatText("Failed to {0}. Err code : {1:x}", action, result.GetCode()));
}

}  // namespace talvora
