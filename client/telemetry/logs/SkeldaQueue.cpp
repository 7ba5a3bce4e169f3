/*
 * Keeps crashes in a text file, one JSON object per line, until a later start sends them. Enqueue
 * appends a line, and Dequeue passes the lines to SkeldaManager and then removes the file. A line
 * counter in the preferences records how far Dequeue got, so that an interrupted run continues
 * after the last line it counted.
 */
#include "client/telemetry/logs/SkeldaQueue.hpp"

#include <algorithm>
#include <sstream>

#include "client/telemetry/logs/LogRecord.hpp"
#include "client/telemetry/logs/SkeldaManager.hpp"
#include "engine/app/App.hpp"
#include "engine/json/Json.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr const char* SeekKey = "SkeldaFileSeek";  // the number of lines already sent

std::string ToOneLine(const std::string& text) {
  std::string line;
  for (const char letter : text) {
    if (letter == '\n')
      line += "<br>";
    else if (letter != '\r')
      line += letter;
  }
  return line;
}

// Returns an empty string if the line wasn't valid JSON, or the key is missing or isn't a string.
// A damaged line is thus still reported, with empty texts, and doesn't block those after it.
std::string GetText(const std::optional<nlohmann::ordered_json>& object, const char* key) {
  return object && object->contains(key) && object->at(key).is_string() ? object->at(key).get<std::string>() : "";
}

void StoreOffset(std::int64_t offset) { App::current().preferences().setIntegerAndSave(SeekKey, offset); }

}  // namespace

SkeldaQueue::SkeldaQueue() : files_(App::current().files()), file_(App::current().folders().data / "exception.txt") {}

void SkeldaQueue::Enqueue(const std::string& type, const std::string& condition, const std::string& stackTrace) const {
  LogRecord record;
  record.Add("type", type);
  record.Add("condition", condition);
  record.Add("stacktrace", ToOneLine(stackTrace));
  files_.append(file_, record.Text() + "\n");
}

void SkeldaQueue::Dequeue() const {
  const auto content = files_.exists(file_) ? files_.read(file_) : "";
  if (!content) return;
  std::int64_t offset = std::max<std::int64_t>(App::current().preferences().getInteger(SeekKey).value_or(0), 0);
  std::istringstream lines(*content);
  std::string line;
  for (std::int64_t number = 0; std::getline(lines, line); ++number) {
    if (number < offset) continue;
    const auto stored = parseJson(line);
    SkeldaManager::Instance().exceptionReport(GetText(stored, "type"), GetText(stored, "condition"));
    StoreOffset(++offset);
  }
  // If the file can't be deleted, the offset prevents its lines from being sent again.
  if (offset != 0 && files_.remove(file_)) StoreOffset(0);
}

}  // namespace talvora
