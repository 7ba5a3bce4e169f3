/*
 * Collects string members in a list, which keeps duplicate keys until SetAndReformat first runs,
 * and joins them into JSON text on request.
 */
#include "client/telemetry/logs/LogRecord.hpp"

#include <algorithm>

#include "engine/json/Json.hpp"

namespace talvora {
namespace {

std::string Quoted(const std::string& text) {
  return nlohmann::ordered_json(text).dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

}  // namespace

void LogRecord::Set(const std::string& key, std::string value) {
  const auto found = std::ranges::find_if(members_, [&](const auto& member) { return member.first == key; });
  if (found == members_.end()) return Add(key, std::move(value));
  found->second = std::move(value);
}

void LogRecord::SetAndReformat(const std::string& key, std::string value) {
  // Only the first call replays the old members through Set, so a key keeps its first position but
  // takes its last value: a=1, b=2, a=3 becomes a=3, b=2.
  if (!std::exchange(isRewritten_, true)) {
    for (auto& [oldKey, oldValue] : std::exchange(members_, {})) Set(oldKey, std::move(oldValue));
  }
  Set(key, std::move(value));
}

std::string LogRecord::Text() const {
  std::string members;
  for (const auto& [key, value] : members_) {
    if (!members.empty()) members += isRewritten_ ? ", " : ",";
    members += Quoted(key) + ":" + Quoted(value);
  }
  return "{" + members + "}";
}

}  // namespace talvora
