/*
 * Formats the time left on a card.
 */
#include "client/ui/home/world/select/UIMapSelectElement.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/TimeSpan.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

std::string UIMapSelectElement::RemainTimeText(std::int64_t seconds) {
  const TimeSpan left{seconds};
  // Hours come from the whole time and may pass 24: 90061 seconds give 25, 1, 1.
  return formatText(TextOf("REMAIN_TIME"), seconds / TimeSpan::Hour, left.Minutes(), left.Seconds());
}

}  // namespace talvora
