#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace talvora::pipeline {

// Reads the game's texts in all languages. Each line contains a key, the English text and the Korean text:
//
//   NETWORK_ERROR_RESPONSE   The server did not answer. | 서버가 응답하지 않습니다.
//
// Files such as NAME.jpn.txt, NAME.twn.txt and NAME.tha.txt contain lines with a key and a text in another language. \n
// starts a new line. A translation must have the same placeholders and tags as the English text.
class TextSource {
 public:
  static constexpr const char* Languages[] = {"Kor", "Eng", "Jpn", "Twn", "Tha"};

  // If the file contains a mistake, throws a std::runtime_error that says where.
  void read(const std::filesystem::path& file);
  void add(const std::string& key, const std::string& english, const std::string& korean);

  // Return the JSON files with the keys and with the texts of a language, in the same order.
  std::string keysToJson() const;
  std::string values(std::string_view language) const;
  // Returns the keys of texts without a translation, which are shown in English.
  std::vector<std::string> findUntranslatedKeys(std::string_view language) const;
  std::size_t count() const { return order_.size(); }

 private:
  using Texts = std::map<std::string, std::string>;  // by language

  std::vector<std::string> order_;
  std::map<std::string, Texts> texts_;
};

}  // namespace talvora::pipeline
