#pragma once

#include <cstdint>
#include <map>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows an icon for each of the player's buffs that has one. Tapping an icon briefly shows how long the buff lasts.
class UIMainBuffs : public ScreenPart {
 private:
  void OnShown() override;
  Routine UpdateIcons();
  void UpdateBuff();
  void AddIcon(std::int32_t buffId, const std::string& sprite);
  void SetBuffDescription(std::int32_t buffId);
  Routine ShowDescription(std::int32_t buffId);
  void SetBuffDescriptionText(std::int32_t buffId);

  Ref<Object> Sample, Description;
  Ref<Text> TextDescription;
  std::map<std::int32_t, Ref<Object>> icons_;  // by buff id
  RoutineHandle describing_;

  DESCRIBE(FIELDS(Sample, Description, TextDescription))
};

}  // namespace talvora
