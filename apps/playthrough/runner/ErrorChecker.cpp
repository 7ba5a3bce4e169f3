#include "apps/playthrough/runner/ErrorChecker.hpp"

#include <algorithm>

#include "apps/playthrough/player/ScriptLine.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/tools/debug/log/UILogViewer.hpp"
#include "engine/base/Log.hpp"
#include "engine/ui/widgets/InputField.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora::playthrough {
namespace {

// Returns the first untranslated text key in `text`, such as NO_SUCH_KEY. Empty if there is none.
std::string FindRawKey(const std::string& text) {
  if (TextManager::Instance().GetText(text) != text) return text;
  constexpr const char* KeyLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_";
  for (std::size_t joint = text.find('_'); joint != text.npos; joint = text.find('_', joint + 1)) {
    const std::size_t start = text.find_last_not_of(KeyLetters, joint) + 1;
    const std::size_t end = std::min(text.find_first_not_of(KeyLetters, joint), text.size());
    if (joint - start >= 2 && end - joint >= 2 && text[start] >= 'A') return text.substr(start, end - start);
  }
  return "";
}

constexpr std::size_t RefusalsKept = 10;

// True for warnings about a faulty template. Players still see the rest of the template, but play-throughs should fail.
bool IsMistakeInTemplate(std::string_view warning) {
  constexpr std::string_view Starts[] = {"template ", "scene ", "no receiver above "};
  return std::ranges::any_of(Starts, [&](std::string_view start) { return warning.starts_with(start); });
}

}  // namespace

ErrorChecker::ErrorChecker()
    : listener_(Log::addListener(
          [this](LogLevel level, std::string_view line) {
            const std::lock_guard lock(mutex_);
            if (level == LogLevel::Error || IsMistakeInTemplate(line)) errors_.emplace_back(line);
            if (line.starts_with("refused: ")) refusals_.emplace_back(line);
            if (refusals_.size() > RefusalsKept) refusals_.pop_front();
          },
          LogLevel::Debug)) {}

ErrorChecker::~ErrorChecker() { Log::removeListener(listener_); }

void ErrorChecker::CheckLog() {
  const std::lock_guard lock(mutex_);
  for (const std::string& error : std::exchange(errors_, {})) {
    const auto isPart = [&](const std::string& part) { return error.find(part) != error.npos; };
    if (std::ranges::none_of(allowedErrors_, isPart)) throw ScriptFailure("an error was logged: " + error);
  }
}

void ErrorChecker::CheckStop(Device& device) {
  const auto reason = device.TakeStopReason();
  if (!reason || (AllowsStopsAtStart && device.Game().world().find("UITitle"))) return;
  if (allowedStops_-- == 0) throw ScriptFailure("the game was stopped: " + *reason);
}

void ErrorChecker::CheckTexts(const World& world) const {
  for (const Text* label : world.findAll<Text>()) {
    const std::string key = FindRawKey(label->text());
    const auto isStart = [&](const std::string& start) { return key.starts_with(start); };
    if (key.empty() || !label->isActiveAndEnabled() || std::ranges::any_of(allowedKeys_, isStart)) continue;
    const auto* field = label->object().getInParents<InputField>();
    if (field && field->text().find(key) != std::string::npos) continue;  // players may type anything
    if (label->object().getInParents<UILogViewer>()) continue;            // not shown to players
    throw ScriptFailure(ScreenReader::pathOf(label->object()) + " shows the key " + key);
  }
}

std::string ErrorChecker::LastRefusals() {
  const std::lock_guard lock(mutex_);
  std::string lines;
  for (const std::string& refusal : refusals_) lines += refusal + "\n";
  return lines;
}

}  // namespace talvora::playthrough
