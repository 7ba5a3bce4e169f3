#pragma once

#include <string>
#include <utility>
#include <vector>

namespace talvora {

// A JSON object that contains only strings, in the order in which they were added. Doesn't use a JSON library, because
// a key may occur twice.
class LogRecord {
 public:
  void Add(std::string key, std::string value) { members_.emplace_back(std::move(key), std::move(value)); }
  // Replaces or adds a member. Also removes duplicate keys and puts a space after each comma, like the log service's
  // own client.
  void SetAndReformat(const std::string& key, std::string value);
  std::string Text() const;  // replaces invalid UTF-8

 private:
  void Set(const std::string& key, std::string value);

  std::vector<std::pair<std::string, std::string>> members_;
  bool isRewritten_ = false;
};

}  // namespace talvora
