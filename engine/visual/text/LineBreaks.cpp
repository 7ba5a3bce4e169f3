#include "engine/visual/text/LineBreaks.hpp"

#include <unicode/ubrk.h>
#include <unicode/utext.h>

#include <memory>

#include "engine/base/Log.hpp"

namespace talvora {
namespace {

// Japanese and Chinese are written without blanks, and Korean with them: phrases and words of all three stay whole.
// Other languages break as usual.
constexpr const char* WholePhrases = "ja@lw=phrase";

}  // namespace

std::vector<bool> lineStarts(const std::vector<TextLayout::Letter>& letters) {
  std::string text;
  for (const TextLayout::Letter& letter : letters) text += letter.cluster;

  UErrorCode status = U_ZERO_ERROR;
  UText source = UTEXT_INITIALIZER;
  utext_openUTF8(&source, text.data(), std::int64_t(text.size()), &status);
  const std::unique_ptr<UBreakIterator, decltype(&ubrk_close)> breaks(
      ubrk_open(UBRK_LINE, WholePhrases, nullptr, 0, &status), ubrk_close);
  if (breaks) ubrk_setUText(breaks.get(), &source, &status);
  std::vector<bool> starts(letters.size());
  if (U_FAILURE(status)) {
    Log::warning("Lines can't be broken: ", u_errorName(status));
    utext_close(&source);
    return starts;
  }

  std::int32_t offset = 0;
  for (std::size_t i = 0; i < letters.size(); ++i) {
    starts[i] = ubrk_isBoundary(breaks.get(), offset);
    offset += std::int32_t(letters[i].cluster.size());
  }
  utext_close(&source);
  return starts;
}

}  // namespace talvora
