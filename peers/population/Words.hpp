#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "pipeline/world/SourceText.hpp"

namespace talvora {

class SampleWorld;

// Reads the words of a line from left to right. Throws std::invalid_argument if a word is missing or wrong.
class Words {
 public:
  Words(const SampleWorld& world, std::string_view line) : world_(world), cells_(splitCells(line)) {}

  bool AtEnd() const { return next_ == cells_.size(); }
  std::string Text();
  std::int32_t ReadNumber(std::int32_t least = 0, std::int32_t most = 999'999'999);
  std::int32_t ReadRowId(std::string_view table);  // reads the name or id of a row, and returns the id
  // Skips the next word if it is `word`. Returns false otherwise.
  bool SkipIf(std::string_view word);
  // Reads an optional setting such as "level 3", and returns its number. Returns null if the next word isn't `word`.
  std::optional<std::int32_t> ReadOption(std::string_view word);

 private:
  const SampleWorld& world_;
  std::vector<Cell> cells_;
  std::size_t next_ = 0;
};

// Calls `read` for each line that isn't empty or a comment. `read` must read the whole line. Any error is rethrown as a
// std::invalid_argument that quotes the line.
void ReadLines(const SampleWorld& world, std::string_view text, const std::function<void(Words&)>& read);

// Like ReadLines, but errors contain the file's name and the line's number.
void ReadFile(const SampleWorld& world, const std::filesystem::path& file, const std::function<void(Words&)>& read);

}  // namespace talvora
