/*
 * Shows a piggy's picture and, while it works, fills a ring from the period's progress on each
 * update.
 */
#include "client/ui/home/markers/UIMapPiggyIcon.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"

namespace talvora {

void UIMapPiggyIcon::Init(std::int32_t piggyId, State state, std::uint64_t startUnixTime,
                          std::uint64_t completeUnixTime, Motion motion) {
  piggyId_ = piggyId;
  state_ = state;
  period_ = {startUnixTime, completeUnixTime};
  // An unknown id leaves the previous picture in place.
  if (const auto piggy = PiggyRows().GetPiggy(piggyId))
    ImageExtension::ChangeSprite(*PiggyIconImage, piggy->AssetPath, false);
  ProgressGauge->setActive(state == State::InProgress);
  ProgressGaugeImage->setFillAmount(0);
  PlayMotion(motion);
}

void UIMapPiggyIcon::onUpdate() {
  if (state_ != State::InProgress) return;
  ProgressGaugeImage->setFillAmount(period_.Progress());
  // The state Complete makes later updates return early, so this switch happens once per Init.
  if (period_.RemainingSeconds() == 0) Init(piggyId_, State::Complete, 0, 0, Motion::Stop);
}

}  // namespace talvora
