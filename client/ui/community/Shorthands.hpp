// Helper functions for mail, boards, rankings, achievements and news.
#pragma once

#include "client/foundation/time/Timer.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {
inline namespace Community {

using UIExtension::EscapeTags;

// Empty if the span is shorter than an hour.
inline std::string DaysAndHours(TimeSpan span) {
  std::string text;
  if (span.Days() > 0) text += formatText(TextOf("MAIL_REMAIN_DAY"), span.Days());
  if (span.Hours() > 0) text += (text.empty() ? "" : " ") + formatText(TextOf("MAIL_REMAIN_HOUR"), span.Hours());
  return text;
}

}  // namespace Community
}  // namespace talvora
