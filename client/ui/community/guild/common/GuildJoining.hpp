#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/Toggle.hpp"

namespace talvora {

// Two toggles: anybody may join, or the master chooses. The first calls OnToggleGuildFreeJoin.
class GuildJoining : public Component {
 public:
  void Show(bool isFreeJoin) {  // tells nobody
    ToggleOn->setOnSilently(isFreeJoin);
    ToggleOff->setOnSilently(!isFreeJoin);
  }

 private:
  Ref<Toggle> ToggleOn, ToggleOff;

  DESCRIBE(FIELDS(ToggleOn, ToggleOff))
};

}  // namespace talvora
