#pragma once

#include <string>
#include <utility>
#include <vector>

namespace talvora {

// A JSON object of texts, in the order in which they were added. A key may stand twice, which no JSON library allows.
class LogRecord {
 public:
  void Add(std::string key, std::string value) { members_.emplace_back(std::move(key), std::move(value)); }
  // Sets a member in its place, or appends it. The log service's own client reads and writes the record for that, so
  // from then on each key stands once, and a space follows each comma.
  void Rewrite(const std::string& key, std::string value);
  std::string Text() const;  // bytes that are no UTF-8 are replaced

 private:
  void Set(const std::string& key, std::string value);

  std::vector<std::pair<std::string, std::string>> members_;
  bool isRewritten_ = false;
};

}  // namespace talvora
