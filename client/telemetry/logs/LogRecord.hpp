#pragma once

#include <string>
#include <utility>
#include <vector>

namespace talvora {

// A JSON object of texts, written in the order in which they were added. JSON libraries aren't used because a key may
// occur twice.
class LogRecord {
 public:
  void Add(std::string key, std::string value) { members_.emplace_back(std::move(key), std::move(value)); }
  // Replaces or adds a member. To match the log service's own client, this also removes duplicate keys, and from then
  // on each comma is followed by a space.
  void SetAndReformat(const std::string& key, std::string value);
  std::string Text() const;  // replaces invalid UTF-8

 private:
  void Set(const std::string& key, std::string value);

  std::vector<std::pair<std::string, std::string>> members_;
  bool isRewritten_ = false;
};

}  // namespace talvora
