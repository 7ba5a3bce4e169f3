#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace talvora::pipeline {

// Texts in the game's languages, read from lines such as
//
//   NETWORK_ERROR_RESPONSE   The server did not answer. | 서버가 응답하지 않습니다.
//
// with English first, then Korean. Files such as NAME.jpn.txt, NAME.twn.txt and NAME.tha.txt contain "KEY text" in
// another language. \n starts a new line. A translation must have the same placeholders and tags as the English text.
class TextSource {
 public:
  static constexpr const char* Languages[] = {"Kor", "Eng", "Jpn", "Twn", "Tha"};

  // Throws std::runtime_error with the file and line of a mistake.
  void read(const std::filesystem::path& file);
  void add(const std::string& key, const std::string& english, const std::string& korean);

  // Return the key file and the value file of a language. The client matches keys and values by position.
  std::string keys() const;
  std::string values(std::string_view language) const;
  // Returns the keys whose texts are shown in English.
  std::vector<std::string> missing(std::string_view language) const;
  std::size_t count() const { return order_.size(); }

 private:
  using Texts = std::map<std::string, std::string>;  // by language

  std::vector<std::string> order_;
  std::map<std::string, Texts> texts_;
};

}  // namespace talvora::pipeline
