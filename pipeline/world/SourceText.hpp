// Helpers for the syntax that all sources in content/world share.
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

// Returns all lines except for empty lines and comments.
std::vector<SourceLine> readSourceLines(const std::filesystem::path& file);

struct Cell {
  std::string Text;
  bool Quoted = false;  // if true, the text is used literally
};

// Splits a line at spaces. Cells that contain spaces must be in double quotes.
std::vector<Cell> splitCells(std::string_view line);

std::vector<std::string> split(std::string_view text, char separator);

std::optional<std::int64_t> readNumber(std::string_view text);

// Expands "A{x,y}" to Ax and Ay, and "L{08..10}" to L08, L09 and L10.
std::vector<std::string> expandBraces(std::string_view text);

}  // namespace talvora
