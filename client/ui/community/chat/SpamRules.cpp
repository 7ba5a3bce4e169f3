/*
 * Counts repeated lines and lines per period, with state kept between calls, so Count must get
 * each sent line once and in order.
 */
#include "client/ui/community/chat/SpamRules.hpp"

#include <utility>

namespace talvora {

int SpamRules::Count(const std::string& text, std::int64_t now, const PlayerTables::PlayerSetting& settings) {
  repeats_ = std::exchange(lastText_, text) == text ? repeats_ + 1 : 0;
  // With a ChatBanSameTextCount of 3, the third identical line in a row makes repeats_ 2 and
  // breaks the rule, but the fourth doesn't.
  const bool isRepeated = repeats_ > 0 && repeats_ == settings.ChatBanSameTextCount - 1;
  return isRepeated + first_.AddLineAndCheckLimit(now, settings.ChatBanTime01, settings.ChatBanTimeCount01) +
         second_.AddLineAndCheckLimit(now, settings.ChatBanTime02, settings.ChatBanTimeCount02);
}

void SpamRules::OnBanned() {
  lastText_.clear();
  repeats_ = 0;
  second_ = {};
}

bool SpamRules::Window::AddLineAndCheckLimit(std::int64_t now, std::int32_t seconds, std::int32_t maxLines) {
  if (now - Start <= seconds) return ++Lines >= maxLines;
  *this = {.Start = now};
  return false;
}

}  // namespace talvora
