// The small pieces of grammar that all sources of the world share.
#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

struct SourceLine {
  int Number = 0;
  std::string Text;
};

// The lines that say something: neither blank nor a comment.
std::vector<SourceLine> readSourceLines(const std::filesystem::path& file);

struct Cell {
  std::string Text;
  bool Quoted = false;  // taken as it stands
};

// Splits at blanks. A cell may be put in double quotes.
std::vector<Cell> splitCells(std::string_view line);

std::vector<std::string> split(std::string_view text, char separator);

std::optional<std::int64_t> readNumber(std::string_view text);

// "A{x,y}" is Ax and Ay, "L{08..10}" is L08, L09 and L10.
std::vector<std::string> expandBraces(std::string_view text);

}  // namespace talvora
