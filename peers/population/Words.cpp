/*
 * Splits text or a file into command lines and gives their words to a reader function. ReadLine
 * ties the two together: it makes the Words, runs the function, checks that nothing is left, and
 * puts the line's place in front of the error message.
 */
#include "peers/population/Words.hpp"

#include <stdexcept>

#include "peers/server/Session.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora {

std::string Words::Text() {
  if (AtEnd()) throw std::invalid_argument("a word is missing");
  return cells_[next_++].Text;
}

std::int32_t Words::ReadNumber(std::int32_t least, std::int32_t most) {
  const std::string word = Text();
  const auto number = readNumber(word);
  if (number && *number >= least && *number <= most) return static_cast<std::int32_t>(*number);
  throw std::invalid_argument(word + " isn't a number from " + std::to_string(least) + " to " + std::to_string(most));
}

std::int32_t Words::ReadRowId(std::string_view table) {
  // A number is taken as the id without a look into the table, so callers must check that the row
  // exists. Going through ReadNumber(1) refuses 0, which findRowId returns for a name it doesn't
  // know.
  if (!AtEnd() && readNumber(cells_[next_].Text)) return ReadNumber(1);
  const std::string name = Text();
  if (const int number = world_.findRowId(table, name)) return number;
  throw std::invalid_argument("the table " + std::string(table) + " has no " + name);
}

bool Words::SkipIf(std::string_view word) {
  if (AtEnd() || cells_[next_].Text != word) return false;
  ++next_;
  return true;
}

std::optional<std::int32_t> Words::ReadOption(std::string_view word) {
  // Once the word is there, its number is required: "level" alone throws.
  return SkipIf(word) ? std::optional(ReadNumber(1)) : std::nullopt;
}

namespace {

void ReadLine(const SampleWorld& world, const std::string& line, const std::string& place,
              const std::function<void(Words&)>& read) {
  try {
    Words words(world, line);
    read(words);
    if (!words.AtEnd()) throw std::invalid_argument(words.Text() + " isn't expected there");
  } catch (const std::exception& error) {
    // A Refusal may have no text, so its code is shown instead of an empty reason.
    const auto* refusal = dynamic_cast<const Refusal*>(&error);
    const std::string reason = refusal && !*error.what()
                                   ? "refused with the code " + std::to_string(static_cast<int>(refusal->Code))
                                   : error.what();
    throw std::invalid_argument(place + ": " + reason);
  }
}

}  // namespace

void ReadLines(const SampleWorld& world, std::string_view text, const std::function<void(Words&)>& read) {
  for (const std::string& line : split(text, '\n')) {
    // Skipping the carriage return keeps a blank line with Windows line ends from being read as a
    // command.
    const std::size_t start = line.find_first_not_of(" \t\r");
    if (start == std::string::npos || line[start] == '#') continue;
    ReadLine(world, line, '"' + line.substr(start) + '"', read);
  }
}

void ReadFile(const SampleWorld& world, const std::filesystem::path& file, const std::function<void(Words&)>& read) {
  for (const SourceLine& line : readSourceLines(file))
    ReadLine(world, line.Text, file.string() + ":" + std::to_string(line.Number), read);
}

}  // namespace talvora
