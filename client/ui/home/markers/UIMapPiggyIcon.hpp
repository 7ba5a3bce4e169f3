#pragma once

#include "client/ui/home/markers/MapMarker.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// Shows a piggy that works at a resource, with a ring for its progress. Switches to the state Complete when the time is
// up.
class UIMapPiggyIcon : public MapBadge {
 public:
  static constexpr std::string_view TemplatePath = "UI/Common/UIMapPiggyIcon";
  enum class State : std::int32_t { InProgress = 0, Complete = 1 };

  void Init(std::int32_t piggyId, State state, std::uint64_t startUnixTime, std::uint64_t completeUnixTime,
            Motion motion);

  void onUpdate() override;
  void onLateUpdate() override { ScaleWithDistance(); }

 private:
  Ref<Image> PiggyIconImage, ProgressGaugeImage;
  Ref<Object> ProgressGauge;

  std::int32_t piggyId_ = 0;
  State state_ = State::Complete;

  DESCRIBE(FIELDS(PiggyIconImage, ProgressGaugeImage, ProgressGauge))
};

}  // namespace talvora
