/*
 * Chooses a plate's picture and a text colour by the role of a unit.
 */
#include "client/ui/kit/BirdPlate.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"

namespace talvora {

void ShowBirdPlate(std::int32_t unitId, Image& plate, Text* level) {
  const auto show = [&](const char* sprite, float red, float green, float blue) {
    ImageExtension::ChangeSprite(plate, sprite, false);
    // Colour parts are given from 0 to 255 and scaled to 0 to 1, so 214 becomes about 0.84.
    // Without a text, only the picture changes.
    if (level) level->setColour({red / 255, green / 255, blue / 255});
  };
  using enum FighterRole;
  const auto bird = UnitRows().GetUnit(unitId);
  // An unknown unit is treated as an Obstacle and leaves the plate as it was.
  switch (bird ? bird->GetRole() : Obstacle) {
    case Tanker:
      return show("Map_Battle_Controller_Tank_Btn", 15, 105, 181);
    case ShortDistanceDealer:
      return show("Map_Battle_Controller_Melee_Btn", 214, 60, 0);
    case LongDistanceDealer:
    case WideRangeDealer:
      return show("Map_Battle_Controller_Range_Btn", 207, 63, 154);
    case Healer:
      return show("Map_Battle_Controller_Heal_Btn", 214, 60, 0);
    default:
      return;
  }
}

}  // namespace talvora
