#include "client/sdk/platform/bridge/PlatformAnswers.hpp"

#include "client/sdk/platform/bridge/KIVOLog.hpp"

namespace talvora::kivo {
namespace {

KIVOResult ExtractKIVOResult(MessageReader& message) {
  std::string domain = message.GetStringValue();
  const std::int32_t code = message.GetIntValue();
  const std::int32_t detailCode = message.GetIntValue();
  return {code, message.GetStringValue(), detailCode, std::move(domain)};
}

}  // namespace

KIVOResult ReadAnswer(MessageReader& message, AnswerFormat shape, const std::function<void()>& readPayload) {
  try {
    if (shape != AnswerFormat::ResultFirst) readPayload();
    KIVOResult result = ExtractKIVOResult(message);
    if (shape == AnswerFormat::ResultFirst && result.IsSuccess()) readPayload();
    return result;
  } catch (const std::invalid_argument& error) {
    KIVOLog::Error(std::string("Invalid answer: ") + error.what());
    return {KIVO_RESULT_CODE_UNKNOWN_ERROR, "invalid answer"};
  }
}

void LogSuccess(std::string_view lines, std::initializer_list<FormatValue> values) {
  while (!lines.empty()) {
    const std::string_view line = lines.substr(0, lines.find('\n'));
    KIVOLog::Debug(formatList(line, values));
    lines.remove_prefix(std::min(line.size() + 1, lines.size()));
  }
}

void LogFailure(std::string_view action, const KIVOResult& result) {
  if (!action.empty()) KIVOLog::Debug(formatText("Failed to {0}. Err code : {1:x}", action, result.GetCode()));
}

}  // namespace talvora::kivo
