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

// The words of one line, taken from left to right. What is missing or wrong throws std::invalid_argument.
class Words {
 public:
  Words(const SampleWorld& world, std::string_view line) : world_(world), cells_(splitCells(line)) {}

  bool AtEnd() const { return next_ == cells_.size(); }
  std::string Text();
  std::int32_t Number(std::int32_t least = 0, std::int32_t most = 999'999'999);
  std::int32_t Row(std::string_view table);  // by its name in the sources, or by its number
  // Takes the next word only if it is that one.
  bool Takes(std::string_view word);
  // The number behind that word, as in "level 3", if it comes next.
  std::optional<std::int32_t> Option(std::string_view word);

 private:
  const SampleWorld& world_;
  std::vector<Cell> cells_;
  std::size_t next_ = 0;
};

// Hands over each line that is neither blank nor a comment; all its words must be taken. Whatever fails comes back as a
// std::invalid_argument that quotes the line.
void ReadLines(const SampleWorld& world, std::string_view text, const std::function<void(Words&)>& read);

// The same for a file: its name and the line's number are told.
void ReadFile(const SampleWorld& world, const std::filesystem::path& file, const std::function<void(Words&)>& read);

}  // namespace talvora
