#pragma once

#include <string_view>

#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/scenes/VillageFollowObject.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A line over an object of the village, which no side of the screen cuts off. Whoever makes one from
// "UI/Common/UIVillageText" destroys it.
class UIVillageText : public Component {
 public:
  VillageFollowObject& FollowObject() const { return object().getOrAdd<VillageFollowObject>(); }
  void SetMessage(std::string_view text) const { Line->setText(text); }

  void onLateUpdate() override;

  Ref<Text> Line;

  DESCRIBE(FIELDS(Line))
};

}  // namespace talvora
