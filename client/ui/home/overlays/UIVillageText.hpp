#pragma once

#include <string_view>

#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/scenes/VillageFollowObject.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A line of text over an object of the village. It always stays inside the screen. The owner creates it from
// "UI/Common/UIVillageText" and must destroy it.
class UIVillageText : public Component {
 public:
  VillageFollowObject& FollowObject() const { return object().getOrAdd<VillageFollowObject>(); }
  void SetMessage(std::string_view text) const { Line->setText(text); }

  void onLateUpdate() override;

  Ref<Text> Line;

  DESCRIBE(FIELDS(Line))
};

}  // namespace talvora
