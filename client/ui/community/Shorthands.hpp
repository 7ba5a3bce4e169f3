// For the sources of mail, boards, rankings, achievements and news.
#pragma once

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {
inline namespace Community {

using UIExtension::EscapeTags;

// The image is hidden for an id that the table hasn't got.
inline void ShowPlayerIcon(Image& image, std::int32_t iconId) {
  const auto icon = PlayerRows().GetPlayerIcon(iconId);
  image.object().setActive(icon != nullptr);
  if (icon) SetSprite(image, icon->IconName);
}

// Empty below an hour.
inline std::string DaysAndHours(TimeSpan span) {
  std::string text;
  if (span.Days() > 0) text += formatText(TextOf("MAIL_REMAIN_DAY"), span.Days());
  if (span.Hours() > 0) text += (text.empty() ? "" : " ") + formatText(TextOf("MAIL_REMAIN_HOUR"), span.Hours());
  return text;
}

}  // namespace Community
}  // namespace talvora
