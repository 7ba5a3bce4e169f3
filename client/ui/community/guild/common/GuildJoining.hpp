#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/Toggle.hpp"

namespace talvora {

// Two toggles for how players join the guild: freely, or only if the guild master accepts them. The first toggle calls
// OnToggleGuildFreeJoin.
class GuildJoining : public Component {
 public:
  void Show(bool isFreeJoin) {  // doesn't call OnToggleGuildFreeJoin
    ToggleOn->setOnSilently(isFreeJoin);
    ToggleOff->setOnSilently(!isFreeJoin);
  }

 private:
  Ref<Toggle> ToggleOn, ToggleOff;

  DESCRIBE(FIELDS(ToggleOn, ToggleOff))
};

}  // namespace talvora
