#pragma once

#include "client/state/map/CartState.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows a cart's name, grade and type, and its capacity and bonus. During an upgrade, shows the remaining time instead
// of the capacity and bonus.
class UICartInfoViewer : public ScreenPart {
 public:
  void SetCart(const CartState::Cart& cart);
  void SetCart(std::int32_t cartMasterId);  // shows dashes if there is no such row

 private:
  void OnShown() override { StartCountdown(); }
  void ShowUpgrade(bool shows);
  void StartCountdown();
  Routine UpdateTime();

  Ref<Text> Name, Level, ItemCount, UnitCount, PiggyCount, Buff, RemainTime;
  Ref<Object> Type, TypeStandard, TypeCollect, TypeBattle, Spec, Upgrade;
  Colour Color1, Color2;  // the remaining time alternates between these colours in its last minute
  std::int16_t upgradingId_ = 0;
  RoutineHandle countdown_;

  DESCRIBE(FIELDS(Name, Level, ItemCount, UnitCount, PiggyCount, Buff, RemainTime, Type, TypeStandard, TypeCollect,
                  TypeBattle, Color1, Color2),
           OPTIONAL_FIELDS(Spec, Upgrade))
};

}  // namespace talvora
