#pragma once

#include <cstdint>
#include <string>

#include "client/events/EventActionTarget.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The card of a map or a dungeon in UIMapSelect. Updates by itself, and passes taps on to the screen.
class UIMapSelectElement : public ScreenPart {
 public:
  // Called with the map's id: OnChosen when the player taps the card, OnSkipWait when the player wants to end the wait
  // by paying gems.
  Action<std::int32_t> OnChosen, OnSkipWait;

  std::int32_t MapId() const { return mapId_; }

 protected:
  static std::string RemainTimeText(std::int64_t seconds);

  Ref<Image> ImageBG;
  Ref<Button> ButtonClick;
  Ref<Text> TextName;
  Ref<EventActionTarget> MapEventActionTarget;
  std::int32_t mapId_ = 0;

 private:
  void OnClickCard() { OnChosen(mapId_); }
  void OnClickHurry() { OnSkipWait(mapId_); }

  DESCRIBE(FIELDS(ImageBG, ButtonClick, TextName, MapEventActionTarget), OPERATIONS(OnClickCard, OnClickHurry))
};

}  // namespace talvora
