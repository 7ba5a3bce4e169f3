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
// English first, then Korean. A file NAME.jpn.txt, .twn.txt or .tha.txt beside it holds "KEY text" in one more
// language. \n stands for a new line. Each keeps the places to fill in and the tags of the English text.
class TextSource {
 public:
  static constexpr const char* Languages[] = {"Kor", "Eng", "Jpn", "Twn", "Tha"};

  // Throws std::runtime_error that names file and line.
  void read(const std::filesystem::path& file);
  void add(const std::string& key, const std::string& english, const std::string& korean);

  // The key file and the value files of the table: the client looks them up by place.
  std::string keys() const;
  std::string values(std::string_view language) const;
  // Keys that fall back to English.
  std::vector<std::string> missing(std::string_view language) const;
  std::size_t count() const { return order_.size(); }

 private:
  using Texts = std::map<std::string, std::string>;  // by language

  std::vector<std::string> order_;
  std::map<std::string, Texts> texts_;
};

}  // namespace talvora::pipeline
