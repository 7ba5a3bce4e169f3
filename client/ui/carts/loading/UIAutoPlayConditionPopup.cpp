/*
 * Builds a fixed table of five conditions and copies each line into the widgets at the same
 * position. Contents, ImageCheck and TextCondition must therefore follow the order of the table.
 */
#include "client/ui/carts/loading/UIAutoPlayConditionPopup.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void UIAutoPlayConditionPopup::Init(const CartCapacity& capacity, const Actions::AutoPlayConditions& conditions) {
  constexpr Colour Unmet{230 / 255.0f, 42 / 255.0f, 5 / 255.0f};
  struct Line {
    const char* Key;
    bool Applies, IsMet;
    std::int64_t Count = 0;
  };
  // A cart without space for piggies counts as a battle cart. It loses the worker line and gains
  // the baby piggy line. The bird line is also shown for mixed carts, such as 5 piggies and 3
  // units.
  const bool isBattle = capacity.Piggies == 0;
  const Line lines[]{
      {"MASTERDATA_CART_AUTOPLAY_CONDITION_MIN_CREW", true, conditions.MinCrew, conditions.CrewCount},
      {"MASTERDATA_CART_AUTOPLAY_CONDITION_MIN_WORKER", !isBattle, conditions.MinPiggy, conditions.PiggyCount},
      {"MASTERDATA_CART_AUTOPLAY_CONDITION_GATE", true, conditions.MinGate, conditions.GateCount},
      {"MASTERDATA_CART_AUTOPLAY_CONDITION_BIRD", isBattle || capacity.Units != 0, conditions.Unit},
      {"MASTERDATA_CART_AUTOPLAY_CONDITION_NO_BABYPIGGY", isBattle, conditions.BabyPiggy}};
  for (std::size_t row = 0; const Line& line : lines) {
    Contents.at(row)->setActive(line.Applies);
    ImageCheck.at(row)->setActive(line.IsMet);
    TextCondition.at(row)->setText(formatText(TextOf(line.Key), line.Count));
    // Sets the colour in both cases, so that a line returns to its original colour once its
    // condition is met.
    TextCondition.at(row)->setColour(line.IsMet ? colorCondition_ : Unmet);
    ++row;
  }
}

}  // namespace talvora
